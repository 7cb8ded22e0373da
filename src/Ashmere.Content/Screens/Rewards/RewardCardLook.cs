namespace Ashmere.Content.Screens;

/// <summary>Writes the numbers of a reward on a card of the kit.</summary>
public sealed class RewardCardLook : GachaCardVariant
{
    private bool _isCountInWords;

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

    public override void ShowProgress(string text, float share, bool countsCards)
    {
        // Without a goal beside it nobody would know what the number counts.
        _isCountInWords = countsCards && share < 0;
        Face.Amount = _isCountInWords ? "" : text;
        Face.Progress = float.Min(share, 1);
        if (_isCountInWords)
            Face.NoteLabel!.Text = Localization.Instance.GetText("Gacha.Cards", text);
    }

    public override void EmphasizeCount(float strength) =>
        (_isCountInWords ? Face.NoteLabel : Face.AmountLabel)!.Transform.LocalScale = new Vector3(1 + 0.3f * strength, 1 + 0.3f * strength, 1);

    public override void EmphasizeBar(float strength) => Face.ProgressBar!.Transform.LocalScale = new Vector3(1, 1 + 0.35f * strength, 1);
}
