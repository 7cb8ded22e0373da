namespace Ashmere.Client.Services;

/// <summary>Why a place is bad. Reports bear the names.</summary>
public enum BadLocationReason
{
    Other = 0,
    NotPedestrianAccessible = 1,
    NotOpenToPublic = 2,
    PermanentlyClosed = 3,
}
