namespace Ashmere.Model;

public interface ILocationAwareCommand
{
    CommandLocationInfo? GetLocation();
}
