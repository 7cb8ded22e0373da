/*
 * Remembers the clip name that Play accepted, so that an equal value doesn't restart it and
 * enabling the component plays it again. A null or refused name is forgotten and stops the player.
 */
namespace Ashmere.UX;

/// <summary>Plays the clip of that name, and none when there is none.</summary>
public sealed class MviLegacyAnimation : ValueBinding<ClipPlayer>
{
    private string? _currentAnimation;

    protected override void Show(ClipPlayer target, object? value)
    {
        var name = TextOf(value);
        if (value != null && name == _currentAnimation)
            return;
        _currentAnimation = value != null && target.Play(name) ? name : null;
        if (_currentAnimation == null)
            target.Stop();
    }

    protected override void OnEnable()
    {
        if (_currentAnimation != null)
            Target.Alive()?.Play(_currentAnimation);
    }
}
