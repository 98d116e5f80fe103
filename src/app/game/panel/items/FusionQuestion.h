// Before a new piece of equipment replaces a strengthened one: shall it take over the strengthening, for gold?
#pragma once

// Nothing happens unless both are equipment, and only the worn one is strengthened.
void showRongHeView(int wornPosition, int bagPosition);
