namespace Ashmere.Client.Services;

/// <summary>Whoever keeps the list of real places where missions wait, and can mend it.</summary>
public interface IPlaceRegister
{
    /// <summary>The more people come to a place, the better it is.</summary>
    /// <param name="isPresented">Whether the mission there was shown to the player, or else begun.</param>
    void ReportPlace(string placeId, MissionType missionType, bool isPresented);

    /// <param name="details">What the player wrote; may be empty.</param>
    /// <param name="answer">Gets null, or why the report wasn't taken. It may come late.</param>
    void ReportBadPlace(string placeId, BadLocationReason reason, string details, Action<string?> answer);
}
