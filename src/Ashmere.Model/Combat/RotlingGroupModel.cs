namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>The herd of one place where rotlings appear.</summary>
public sealed partial class RotlingGroupModel : Model
{
    /// <summary>Seconds that the herd stays calm.</summary>
    public FixedPoint AggroTolerance;

    public FixedPoint RegularShotAggro;
    public FixedPoint HushlingShotAggro;
    public long InitialShot;
    public string? SpawnId;
    public AggroLevel RegularAggroLevel;
    public AggroLevel HushlingAggroLevel;
    public bool ForceUpdateAggroPerFrame;
}
