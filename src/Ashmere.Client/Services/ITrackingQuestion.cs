namespace Ashmere.Client.Services;

/// <summary>The question with which some systems let the player decide whether others may recognise his device.</summary>
public interface ITrackingQuestion
{
    /// <summary>Whoever measures finds the answer with the system.</summary>
    void Ask(Action answered);
}
