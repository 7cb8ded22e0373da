namespace Korvane.Engine.Host;

using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Color = Korvane.Engine.Color;

/// <summary>
/// Puts a frame together: camera by camera its 3D picture, then the canvases before it; those without a camera come last.
/// </summary>
internal sealed unsafe class FrameRenderer
{
    private readonly World _world;
    private readonly DrawingService _drawing;
    private readonly CanvasService _canvases;
    private readonly WorldLight _light;
    private readonly ParticleService _particles;
    private readonly Textures _textures = new();
    private readonly SceneRenderer _scene;
    private readonly UiRenderer _ui;
    private readonly RenderTarget _picture = new();
    private readonly VertexArray _nothing = new(4, []);
    private readonly ShaderProgram _copy = new("copy", SceneShaders.CopyVertex, SceneShaders.CopyFragment);

    public FrameRenderer(World world)
    {
        _world = world;
        _drawing = world.Use<DrawingService>();
        _canvases = world.Use<CanvasService>();
        _light = world.Use<WorldLight>();
        _particles = world.Use<ParticleService>();
        _scene = new SceneRenderer(_textures);
        _ui = new UiRenderer(_textures);
        world.Every(FramePhase.Drawing, Draw);
    }

    /// <summary>No 3D picture has more pixels than this, however large the window is.</summary>
    private const float MostPixels = 9e6f;

    /// <summary>
    /// How finely the 3D world is drawn: 1 has every pixel once, 2 smooths its edges. Canvases always have every pixel.
    /// </summary>
    public float SceneScale { get; set; } = 1;

    public bool Shows { get; set; } = true;

    /// <summary>Whether the last frame showed a 3D world, and not canvases alone.</summary>
    public bool ShowsWorld { get; private set; }

    /// <summary>Whether frames come at their own time, and not for a film or a comparison.</summary>
    public bool Live { get; set; } = true;

    /// <summary>What the last frame put on the screen.</summary>
    public Picture Capture()
    {
        var size = _world.Use<Screen>().Size;
        var picture = new Picture((int)size.X, (int)size.Y);
        var pixels = Rlgl.ReadScreenPixels(picture.Width, picture.Height);
        Marshal.Copy((nint)pixels, picture.Pixels, 0, picture.Pixels.Length);
        Raylib.MemFree(pixels);
        return picture;
    }

    /// <summary>The same as a picture that stays in the graphics memory: to read it takes as long as a whole frame.</summary>
    public Picture Keep()
    {
        var size = _world.Use<Screen>().Size;
        var picture = Picture.ForCamera((int)size.X, (int)size.Y);
        _textures.TargetOf(picture, size).TakeWindow();
        return picture;
    }

    private void Draw()
    {
        // The world may outlive its window.
        if (!Raylib.IsWindowReady())
            return;
        var screen = _world.Use<Screen>();
        var size = screen.Size;
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        RenderTarget.Clear(Color.Black);
        var shows = Shows || screen.CaptureTo != null;
        ShowsWorld = false;
        for (var i = 0; i < _drawing.Cameras.Count; i++)
        {
            var camera = _drawing.Cameras[i];
            _textures.Patient = Live && camera is { Target: null, Film: null } && screen.CaptureTo == null;
            // A film on a canvas that nobody looks at; its next frame comes in time.
            if (camera.Smooth && !shows && !Live)
                continue;
            if (camera.Target is { } target)
            {
                DrawInto(target, camera);
                Rlgl.DisableFramebuffer();
                Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
                continue;
            }

            if (!shows && camera.Film == null)
                continue;
            if (!screen.Covered && (camera.Background != CameraBackground.Picture || !camera.Sight.Empty || HasParticles(camera)))
                DrawOnScreen(camera, size);
            DrawCanvases(camera, size);
        }

        _textures.Patient = Live && screen.CaptureTo == null;
        if (shows)
            DrawCanvases(null, size);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        _textures.EndFrame();
        _scene.EndFrame();
        Save();
    }

    private void Save()
    {
        var screen = _world.Use<Screen>();
        if (screen.CaptureTo is not { } file)
            return;
        (screen.CaptureTo, screen.CaptureProblem) = (null, null);
        try
        {
            Png.Save(Capture(), file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            screen.CaptureProblem = error.Message;
            // On a full disk a part of it stands there, which nobody may take for the whole.
            if (File.Exists(file))
                File.Delete(file);
        }
    }

    /// <summary>
    /// By way of a picture of its own, even if that has as many pixels: drivers compile shaders anew for each kind of ground, which
    /// would stop the game whenever the scale changes or the world turns grey.
    /// </summary>
    private void DrawOnScreen(Camera camera, Vector2 size)
    {
        if (camera.Background == CameraBackground.Color && camera.Sight.Empty && !HasParticles(camera))
        {
            RenderTarget.Clear(camera.BackgroundColor);
            return;
        }

        // A film alone needs no smoother edges than it can show.
        var scale = !Shows || SceneScale <= 1 ? MathF.Min(SceneScale, 1) : Finest(size);
        if (_world.Use<Screen>().Limit is { } limit)
            scale = MathF.Min(scale, limit.Y / size.Y);
        var keeps = camera.Background == CameraBackground.Picture;
        var fine = Vector2.Max(Round(size * scale), Vector2.One);
        ShowsWorld = true;
        _picture.Resize((int)fine.X, (int)fine.Y);
        _picture.Begin(Behind(camera));
        _scene.Draw(camera, _light, _particles, _picture);
        if (camera.Film is { } film)
        {
            FilmWhatIsIn(_picture, film);
            DrawCanvases(camera, size);
        }

        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        if (keeps)
        {
            Rlgl.EnableColorBlend();
            Rlgl.SetBlendFactors(Blending.One, Blending.Rest, Blending.Sum);
            Rlgl.SetBlendMode(BlendMode.Custom);
        }
        else
        {
            Rlgl.DisableColorBlend();
        }

        _copy.Use();
        _copy.Set("picture", 0, _picture.Texture);
        _copy.Set("greyness", _light.Greyness);
        _nothing.Draw(corners: 3);
    }

    private void DrawInto(Picture picture, Camera camera)
    {
        Vector2 size = new(picture.Width, picture.Height), fine = camera.Smooth && !picture.WantsPixels ? Round(size * Finest(size)) : size;
        var target = picture.WantsPixels ? _textures.Studio(size) : _textures.TargetOf(picture, fine);
        target.Begin(Behind(camera));
        _scene.Draw(camera, _light, _particles, target);
        DrawCanvases(camera, size);
        if (target.Width != picture.Width)
            target.Shrink();
        if (camera.Film is { } film)
            FilmWhatIsIn(target, film);
        if (picture.WantsPixels)
            Take(picture, target);
    }

    private void FilmWhatIsIn(RenderTarget seen, Picture film)
    {
        var target = _textures.TargetOf(film, new(film.Width, film.Height));
        // The frame before this one: the graphics card is done with it, and nobody has to wait.
        if (film.WantsPixels)
            Read(film, target);
        target.Begin(clear: null);
        Rlgl.DisableColorBlend();
        _copy.Use();
        _copy.Set("picture", 0, seen.Texture);
        _copy.Set("greyness", 0f);
        _nothing.Draw(corners: 3);
    }

    /// <summary>Without an array for it: a megabyte for each portrait would soon call for a full collection.</summary>
    private static void Take(Picture picture, RenderTarget target)
    {
        picture.WantsPixels = false;
        var pixels = Rlgl.ReadTexturePixels(target.Texture, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8);
        var rows = new Span<uint>(pixels, picture.Width * picture.Height);
        Span<uint> spare = new uint[picture.Width];
        for (int top = 0, bottom = rows.Length - picture.Width; top < bottom; top += picture.Width, bottom -= picture.Width)
        {
            Span<uint> upper = rows.Slice(top, picture.Width), lower = rows.Slice(bottom, picture.Width);
            upper.CopyTo(spare);
            lower.CopyTo(upper);
            spare.CopyTo(lower);
        }

        picture.Take(rows);
        Raylib.MemFree(pixels);
    }

    private static void Read(Picture picture, RenderTarget target)
    {
        picture.WantsPixels = false;
        var pixels = (byte*)Rlgl.ReadTexturePixels(target.Texture, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8);
        var stride = picture.Width * 4;
        for (var y = 0; y < picture.Height; y++)
            Marshal.Copy((nint)(pixels + y * stride), picture.Pixels, (picture.Height - 1 - y) * stride, stride);
        Raylib.MemFree(pixels);
    }

    private void DrawCanvases(Camera? camera, Vector2 size)
    {
        for (var i = 0; i < _canvases.Canvases.Count; i++)
        {
            var canvas = _canvases.Canvases[i];
            if (canvas.ActingCamera == camera)
                _ui.Add(canvas.DrawList);
        }

        _ui.Flush(size);
    }

    private bool HasParticles(Camera camera)
    {
        foreach (var effect in _particles.Effects)
        {
            if (effect.Count > 0 && camera.Sees(effect.Owner.Layer))
                return true;
        }

        return false;
    }

    private Color Behind(Camera camera) => camera.Background switch
    {
        CameraBackground.Sky => _light.Palette.Fog,
        CameraBackground.Color => camera.BackgroundColor,
        _ => Color.Clear,
    };

    /// <summary>How much finer a picture of this size may be drawn; never coarser.</summary>
    private float Finest(Vector2 size) => MathF.Max(MathF.Min(MathF.Sqrt(MostPixels / (size.X * size.Y)), SceneScale), 1);

    private static Vector2 Round(Vector2 size) => new(MathF.Round(size.X), MathF.Round(size.Y));
}
