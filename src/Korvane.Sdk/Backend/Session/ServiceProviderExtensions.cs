namespace Vexo.Sdk;

public static class ServiceProviderExtensions
{
    /// <summary>The service registered under <typeparamref name="T"/>, or null when there is none of that type.</summary>
    public static T? GetService<T>(this IServiceProvider provider)
        where T : class => provider.GetService(typeof(T)) as T;
}
