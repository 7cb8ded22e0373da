/*
 * Puts a downloaded icon's texture on the PictureView of its object, with DownloadableBinding
 * deciding when to load, show or hide it.
 */
namespace Ashmere.UX;

/// <summary>The icon of a catalogue entry on a surface in the world.</summary>
public sealed class MviDownloadableMaterial : DownloadableBinding
{
    private PictureView? _view;

    public override void InitializeBinding()
    {
        // Found before the base runs, since that calls Hide at once.
        _view = Get<PictureView>();
        base.InitializeBinding();
    }

    protected override bool Show(SpriteData entry)
    {
        if (_view == null || entry.GetIconTexture() is not { } picture)
            return false;
        (_view.Picture, _view.Enabled) = (picture, true);
        return true;
    }

    protected override void Hide()
    {
        if (_view != null)
            _view.Enabled = false;
    }
}
