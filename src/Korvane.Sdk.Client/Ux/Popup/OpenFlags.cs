namespace Korvane.Sdk.UX.Popup;

public sealed partial class PopupManager
{
    /// <summary>How a popup opens. All but the two that act per call are fixed by its first opening.</summary>
    [Flags]
    public enum OpenFlags
    {
        Default = 0,

        /// <summary>Stands above every popup without it.</summary>
        SortOnTop = 1,

        /// <summary>Closes what is open first. Acts per call.</summary>
        CloseOthers = 2,

        /// <summary>Hides nothing below it, and closes alone.</summary>
        Additive = 4,

        /// <summary>Nothing opens on top of it, and closing what lies below stops at it.</summary>
        ForceKeepOpen = 8,

        /// <summary>Only loads and fills the popup. Acts per call.</summary>
        OpenHidden = 16,

        /// <summary>Goes on running while it is hidden.</summary>
        KeepActive = 32,
        PauseGame = 64,
    }

    public enum CameraSearchMode : byte
    {
        BottomToTop = 0,
        TopToBottom = 1,
    }

    public sealed class PushPopList<T> : List<T>
    {
        public void Push(T item) => Add(item);
        public T Peek() => this[^1];

        public T Pop()
        {
            var last = Peek();
            RemoveAt(Count - 1);
            return last;
        }
    }
}
