/*
 * Checks what an image shows while its picture is being downloaded, once it has arrived and when
 * it never comes. Downloading builds an entry in the middle of its download, BoundScreen binds it,
 * and the tests then change the download state and run frames. The loading sign is recognised as
 * the one child below the binding.
 */
namespace Ashmere.Client.Tests.Ui.Bindings;

using Ashmere.Client.Services;
using Ashmere.UX;

public sealed class DownloadedImageTests
{
    private readonly BoundScreen _screen = new();
    private readonly Sprite _placeholder = new(new VectorIcon("placeholder")), _arrived = new(new VectorIcon("arrived"));
    private readonly UiImage _image = new();

    public DownloadedImageTests() => _ = new SpriteDefinitions { LoadingIndicator = new UiNode("Loading") };

    [Fact]
    public void A_sign_shows_until_the_picture_has_arrived()
    {
        var entry = Downloading("News");
        var binding = _screen.Bind(new MviDownloadableImage(), entry, _image);
        _screen.Frames(0.1f);
        Assert.False(_image.Enabled);
        Assert.Single(binding.Transform.Children);

        // The picture is set before the state changes, so that it is there when the binding hears
        // of the completion.
        entry.Icon = _arrived;
        entry.DownloadedIcon!.ChangeDownloadState(SpriteDataDownloadState.Complete);
        _screen.Frames(0.1f);
        Assert.True(_image.Enabled);
        Assert.Same(_arrived, _image.Sprite);
        Assert.Empty(binding.Transform.Children);

        // A new entry with the same name but no picture of its own must not take away the one that
        // arrived.
        _screen.Set(new SpriteData { Name = "News" });
        Assert.Same(_arrived, _image.Sprite);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_picture_that_never_comes_gives_way_to_the_placeholder(bool hasPlaceholder)
    {
        var entry = Downloading("News");
        // Until the download succeeds, Icon holds the placeholder; the sign still shows first,
        // with or without one.
        entry.Icon = hasPlaceholder ? _placeholder : null;
        var binding = _screen.Bind(new MviDownloadableImage(), entry, _image);
        Assert.Single(binding.Transform.Children);
        entry.DownloadedIcon!.ChangeDownloadState(SpriteDataDownloadState.Failure);
        _screen.Frames(0.1f);
        Assert.Empty(binding.Transform.Children);
        // With nothing to show the image is switched off, rather than left on without a sprite.
        Assert.Equal(hasPlaceholder, _image.Enabled);
    }

    [Fact]
    public void Without_a_picture_the_scene_can_keep_its_own()
    {
        _image.Sprite = _placeholder;
        _screen.Bind(new MviDownloadableImage { PreserveDefaultSprite = true }, "", _image);
        Assert.True(_image.Enabled);
        _screen.Set("nobody knows");
        Assert.Same(_placeholder, _image.Sprite);
        // A number is neither a name nor an entry, so it is logged as an error, unlike an unknown
        // name.
        _screen.Set(7);
        Assert.NotEmpty(_screen.Failures);
    }

    private static SpriteData Downloading(string name)
    {
        // The entry and its downloader point at each other, so the entry has to exist first; the
        // state is set last, when both are linked.
        var entry = new SpriteData { Name = name };
        entry.DownloadedIcon = new SpriteDownloader { Id = name, Url = "https://ashmere.example", Parent = entry };
        entry.DownloadedIcon.ChangeDownloadState(SpriteDataDownloadState.Downloading);
        return entry;
    }
}
