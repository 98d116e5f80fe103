// The desktop's stand-in for a payment service. It takes no money: the local server gives the ingots for the asking,
// and with any other server there is nothing to buy.
#pragma once

void askForTrialPayment(int ingots);
