/*
 * Names the shops a game may come from; PlatformInfo reports None.
 */
namespace Ashmere.Client.Services;

public enum MarketPlace
{
    None = 0,
    AppStore = 1,
    GooglePlay = 2,
    Amazon = 3,
    Samsung = 4,
}
