/*
 * Puts a downloadable sprite on the image of its object. DownloadableBinding decides when to load
 * and calls back here: FindEntry turns the value into an entry, Show displays its icon, and
 * ShowNothing falls back to the preserved sprite or hides the image.
 */
namespace Ashmere.UX;

/// <summary>The icon of a catalogue entry, or of the published picture with that id.</summary>
public sealed class MviDownloadableImage : DownloadableBinding
{
    private UiImage? _image;
    private AspectFitter? _proportions;
    private Sprite? _preservedSprite;

    /// <summary>What the scene itself had there shows while there is no picture.</summary>
    public bool PreserveDefaultSprite { get; set; }

    public bool UseAspectRatioFitter { get; set; }

    public override void InitializeBinding()
    {
        // Looked up once only: a later initialisation would find a downloaded icon in the image
        // and preserve that instead of the scene's sprite.
        if (_image == null)
        {
            (_image, _proportions) = (Get<UiImage>(), Get<AspectFitter>());
            _preservedSprite = PreserveDefaultSprite ? _image?.Sprite : null;
        }

        // Comes last because the base calls Hide, which needs _image.
        base.InitializeBinding();
    }

    protected override SpriteData? FindEntry(object? value) => value switch
    {
        null or "" => null,
        string id => SpriteDefinitions.Instance.GetData(id, SpriteCategory.Downloaded),
        SpriteData entry => entry,
        _ => throw new NotImplementedException($"{value.GetType().Name} is neither an id nor an entry of the catalogue."),
    };

    protected override bool Show(SpriteData entry) => Show(entry.GetIcon());

    protected override void ShowNothing()
    {
        if (PreserveDefaultSprite)
            Show(_preservedSprite);
        else
            Hide();
    }

    protected override void Hide()
    {
        if (_image != null)
            _image.Enabled = false;
    }

    private bool Show(Sprite? sprite)
    {
        // False makes the base class fall back to ShowNothing.
        if (_image == null || sprite == null)
            return false;
        _image.Sprite = sprite;
        _image.Enabled = true;
        // A sprite of 200 by 100 gives 2; a height of zero would divide by zero, so it gives 1.
        if (UseAspectRatioFitter && _proportions != null)
            _proportions.Ratio = sprite.Size is { Y: > 0 } size ? size.X / size.Y : 1;
        return true;
    }
}
