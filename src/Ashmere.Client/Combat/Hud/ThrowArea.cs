namespace Ashmere.Combat;

using Ashmere.UX.UserInput;

/// <summary>Where a throw begins, and where it is given up again. It is there while there is something to throw.</summary>
public sealed class ThrowArea : UiComponent
{
    private ItemModel? _throwable;
    private ThrowableButtonHoverType _hoverType;
    private bool _cooldown;

    public void Init(ItemModel? throwable)
    {
        Forget();
        (_throwable, _hoverType, _cooldown) = (throwable, ThrowableButtonHoverType.None, false);
        Owner.Active = throwable is { Amount: > 0 };
        throwable?.AmountChanged += OnAmountChanged;
        Show(1, faded: false);
    }

    public void OnHover(ThrowableButtonHoverType hoverType)
    {
        if (hoverType == _hoverType)
            return;
        _hoverType = hoverType;
        var isCancelling = hoverType == ThrowableButtonHoverType.OnButtonHover;
        Show(isCancelling ? 1.1f : 1, hoverType == ThrowableButtonHoverType.None ? _cooldown : !isCancelling);
    }

    public void SetCooldown(bool cooldown)
    {
        if (cooldown == _cooldown)
            return;
        _cooldown = cooldown;
        Fade(cooldown);
    }

    protected override void OnDestroy()
    {
        Forget();
        base.OnDestroy();
    }

    private void OnAmountChanged(ItemModel item, int amount) => Owner.Active = item.Amount > 0;

    private void Forget() => _throwable?.AmountChanged -= OnAmountChanged;

    private void Show(float scale, bool faded)
    {
        Transform.LocalScale = new(scale);
        Fade(faded);
    }

    private void Fade(bool faded) => Owner.GetOrAdd<UiGroup>().Alpha = faded ? 0.5f : 1;
}
