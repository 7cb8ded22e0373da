/*
 * Execute stores the player's answer about targeted ads and marks the prompt as shown whatever the
 * answer was, so a refusal can be told from never having been asked.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class UpdateAllowTargetedAdsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public bool IsAllowingTargetedAds;

    public UpdateAllowTargetedAdsCommand() { }

    public UpdateAllowTargetedAdsCommand(PlayerModel player, bool isAllowingTargetedAds)
    {
        Player = new ModelRef<PlayerModel>(player);
        IsAllowingTargetedAds = isAllowingTargetedAds;
    }

    public override void Execute(ModelCommandContext context)
    {
        Player.Ref.TargetedAdsPromptShowed = true;
        Player.Ref.TargetedAdsAccepted = IsAllowingTargetedAds;
    }
}
