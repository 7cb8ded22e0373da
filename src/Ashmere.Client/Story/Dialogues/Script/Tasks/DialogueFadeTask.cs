namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>Covers the stage, or uncovers it.</summary>
public sealed class DialogueFadeTask : DialogueTask
{
    private float _duration;
    private bool _isFadingOut;

    public override bool Validate(string[] parameters) => Has<float>(parameters, 0) && Has<bool>(parameters, 1);

    public override void Reset(string[] parameters) => (_duration, _isFadingOut) = (Read<float>(parameters[0]), Read<bool>(parameters[1]));

    public override IEnumerator Execute(DialogueContext context)
    {
        var fade = context.Visual.Popup!.Fade;
        for (float elapsed = 0; elapsed < _duration; elapsed += World.Current.Clock.Delta)
        {
            var angle = Math.Clamp(elapsed / _duration, 0, 1) * MathF.PI / 2;
            fade.Color = fade.Color.WithAlpha(_isFadingOut ? MathF.Sin(angle) : MathF.Cos(angle));
            yield return null;
        }

        fade.Color = fade.Color.WithAlpha(_isFadingOut ? 1 : 0);
    }
}
