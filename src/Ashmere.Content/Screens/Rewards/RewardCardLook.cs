namespace Ashmere.Content.Screens;

/// <summary>Writes the numbers of a reward on a card of the kit.</summary>
public sealed class RewardCardLook : GachaCardVariant
{
    public CardFace Face { get; set; } = null!;

    /// <summary>Behind the number.</summary>
    public UiShape Tag { get; set; } = null!;

    /// <summary>Shines around a card that a perk has doubled.</summary>
    public SceneObject Shine { get; set; } = null!;

    public override void ShowDoubled(bool doubled)
    {
        Tag.Color = doubled ? Colors.Lantern : Colors.Bone;
        Shine.Active = doubled;
    }

    public override void ShowProgress(string text, float share)
    {
        Face.Amount = text;
        Face.Progress = float.Min(share, 1);
    }

    public override void EmphasizeCount(float strength) => Face.AmountLabel!.Transform.LocalScale = new Vector3(1 + 0.3f * strength, 1 + 0.3f * strength, 1);

    public override void EmphasizeBar(float strength) => Face.ProgressBar!.Transform.LocalScale = new Vector3(1, 1 + 0.35f * strength, 1);
}
