namespace Ashmere.Tests;

/// <summary>Remembers what it was told.</summary>
internal sealed class PlaceRegister(string? error = null) : IPlaceRegister
{
    /// <summary>The last bad place.</summary>
    public string? Heard { get; private set; }

    public List<(string PlaceId, bool IsPresented)> Reports { get; } = [];

    public void ReportPlace(string placeId, MissionType missionType, bool isPresented) => Reports.Add((placeId, isPresented));

    public void ReportBadPlace(string placeId, BadLocationReason reason, string details, Action<string?> answer)
    {
        Heard = placeId;
        answer(error);
    }
}
