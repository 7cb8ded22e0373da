namespace Ashmere.Client.Services;

/// <summary>Whether the player may fight raiders yet. He sees them on the map before.</summary>
public static class HumanEnemiesHelpers
{
    public static bool IsRaidersUnlocked() => GameFeatureManager.Instance.IsEnabled(GameFeature.RaiderMissionsPlayable, true);

    public static bool IsRaiderBasesUnlocked() => GameFeatureManager.Instance.IsEnabled(GameFeature.RaiderBaseMissionsPlayable, true);
}
