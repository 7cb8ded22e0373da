using Ashmere.Client.Services;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.Popup;

/// <summary>Who is introduced. The first tap hurries, the second goes on.</summary>
public sealed class RotlingIntroductionView(Rotling rotling, Animator animator, Action onClose) : ViewModelBase
{
    private const float AlmostDone = 0.9f;

    /// <summary>The name as it begins a line.</summary>
    public string RotlingName => Localization.Instance.GetText(rotling.Id + ".Name") is [var first, .. var rest] ? char.ToUpperInvariant(first) + rest : "";

    public Sprite? RotlingIcon => SpriteDefinitions.Instance.Get(rotling.Id);

    public bool StartAnimationDone { get; set; }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action != "Close")
            return;
        if (StartAnimationDone)
        {
            onClose();
            return;
        }

        animator.Play(animator.Current().Name, time: AlmostDone);
        StartAnimationDone = true;
    }
}
