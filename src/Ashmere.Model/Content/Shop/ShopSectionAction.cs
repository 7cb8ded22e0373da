/*
 * Defines one shop section action, Refresh, which an unset field also holds because it is zero.
 */
namespace Ashmere.Model.Content;

public enum ShopSectionAction
{
    Refresh = 0,
}
