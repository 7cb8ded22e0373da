namespace Ashmere.Model;

/// <summary>How far the check of a text is.</summary>
public enum ProfanityCheckStatus
{
    Unstarted = 0,
    Ongoing = 1,
    Timeout = 2,
    ServiceDisabled = 3,
    Profane = 4,
    Clean = 5,
}
