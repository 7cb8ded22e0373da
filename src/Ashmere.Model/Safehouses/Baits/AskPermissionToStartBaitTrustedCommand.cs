namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The region's answer. A no takes back what was allowed before.</summary>
public sealed class AskPermissionToStartBaitTrustedCommand : TrustedCommand
{
    public bool CanPlayBait;
    public ModelRef<PlayerModel> Player = null!;
    public Guid SharedRegionId;
    public string BaitId = null!;

    public override void Execute(ModelCommandContext context) =>
        Player.Ref.AllowStartBait(CanPlayBait ? SharedRegionId : Guid.Empty, CanPlayBait ? BaitId : "");
}
