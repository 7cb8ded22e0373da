namespace Korvane.Sdk.ModelFramework;

/// <summary>The platform sign-in that an account is linked to.</summary>
public enum AccountType
{
    GameCenter = 1,
    GooglePlay = 2,
}
