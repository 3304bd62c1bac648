/*
 * Holds only the COMPONENT entry; the class itself is written inline.
 */
#include "assets/ImageRequest.h"

COMPONENT(ImageRequest)
