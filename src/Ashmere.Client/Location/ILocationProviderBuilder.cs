namespace Ashmere.Map;

public static class ILocationProviderBuilder
{
    public static ILocationProvider Build() => new AndroidLocationProvider();
}
