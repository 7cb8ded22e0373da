using Ashmere.Model.Combat;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Combat;

/// <summary>A survivor whom the player tries to save.</summary>
public sealed class CombatRescueeView : CombatActorView
{
    [NotCopied]
    public CombatRescueeModel? Model { get; private set; }

    public override CombatActorModel? ActorModel => Model;

    public void Init(CombatRescueeModel model, CommandPipeline pipeline, bool isAREnabled) => Model = model;
}
