/*
 * Ties one list element's place to the item that lies over it. The repeater enables a cell with
 * its element and attaches an item; Detach, Follow and Hide need that item, so they must not be
 * called while State is Empty.
 */
namespace Ashmere.UX.MVI;

public sealed partial class MviLazyRepeater
{
    private enum CellState : byte
    {
        Empty = 0,
        Placeholder = 1,
        Content = 2,
    }

    /// <summary>The place of one element in the list, laid out like any child but empty.</summary>
    private sealed class Cell(UiRect rect)
    {
        private MviLazyRepeaterItem? _item;

        public UiRect Rect { get; } = rect;
        public object? BindingContext { get; private set; }
        public CellState State { get; private set; }

        public void Enable(object? bindingContext)
        {
            BindingContext = bindingContext;
            Rect.Owner.Active = true;
        }

        public void Disable()
        {
            BindingContext = null;
            Rect.Owner.Active = false;
        }

        /// <summary>
        /// Doesn't look for an earlier item: the caller detaches that first, or it would never
        /// return to its pool.
        /// </summary>
        public void Attach(MviLazyRepeaterItem item, CellState state)
        {
            (_item, State) = (item, state);
            item.Attach(Rect, BindingContext);
        }

        public MviLazyRepeaterItem Detach()
        {
            var item = _item!;
            (_item, State) = (null, CellState.Empty);
            item.Detach();
            return item;
        }

        public void Follow()
        {
            _item!.Follow();
            // Hide may have put the item out of sight while it stayed attached.
            _item.Show();
        }

        public void Hide() => _item!.Hide();
    }
}
