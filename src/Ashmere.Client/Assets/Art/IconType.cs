/*
 * Chooses which of an entry's two download slots a picture fills.
 */
namespace Ashmere.Client.Services;

public enum IconType
{
    Icon = 0,
    SmallIcon = 1,
}
