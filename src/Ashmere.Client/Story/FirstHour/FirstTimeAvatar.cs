using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;

namespace Ashmere.StoryEngine;

/// <summary>The player chooses a face.</summary>
public sealed class FirstTimeAvatar : ScriptedChapter
{
    /// <summary>Only what keeps the map behind it where the player is.</summary>
    public override bool IsEnabled(GameFeature feature) => feature is GameFeature.MapUpdates or GameFeature.MapMovement;

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.UseTutorialAvatarSelect or RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.StartupStateQuests ? true : null;

    protected override IEnumerator Script()
    {
        yield return null;
        Story.MarkCheckpoint(Checkpoint.FirstTimeAvatar);
        Story.BeginChapter<GuildBoard102>();
    }
}
