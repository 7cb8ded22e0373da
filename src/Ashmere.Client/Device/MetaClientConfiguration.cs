namespace Ashmere.Client.Services;

/// <summary>Access to the makers' web services. Tools read it; the running game doesn't, so the secret ships empty.</summary>
public sealed class MetaClientConfiguration
{
    public string AuthorityUrl = "";
    public string EndpointUrl = "";
    public string ClientId = "";
    public string ClientSecret = "";
    public string Scopes = "";
}
