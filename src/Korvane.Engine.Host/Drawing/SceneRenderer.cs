namespace Korvane.Engine.Host;

using System.Numerics;
using Raylib_cs;
using Color = Korvane.Engine.Color;
using Mesh = Korvane.Engine.Mesh;

/// <summary>Draws what a camera sees of the 3D world.</summary>
internal sealed class SceneRenderer
{
    private const int HideCounterClockwise = 0, HideClockwise = 1;

    /// <summary>What lies on the ground is lifted towards the camera by so much for each layer.</summary>
    private const float Lift = 1e-6f;

    /// <summary>A figure that is this much smaller than the picture shows no fingers.</summary>
    private const float FarFigures = 13;

    /// <summary>How large a solid particle is at most for each metre that it is away.</summary>
    private const float LargestSight = 0.11f;

    /// <summary>The mask of shadows has half the width and height of the picture, and is read smoothly.</summary>
    private const int ShadowPart = 2;

    /// <summary>In metres. What sways by its place jumps a little whenever the camera enters another cube of this size.</summary>
    private const float OriginGrid = 256;

    private readonly Textures _textures;
    private readonly Meshes _meshes = new();
    private readonly RenderTarget _shadows = new(mask: true);
    private readonly CardBatch _cards = new();
    private readonly VertexArray _nothing = new(4, []);
    private readonly Vector4[] _look = new Vector4[8];
    private readonly Vector4[] _bones = new Vector4[FigureView.MostBones * 3];

    private readonly ShaderProgram _solid = new("solid", SceneShaders.Vertex, SceneShaders.Fragment);
    private readonly ShaderProgram _ground = new("ground", SceneShaders.Vertex, SceneShaders.Fragment, "#define GROUND\n");
    private readonly ShaderProgram _water = new("water", SceneShaders.Vertex, SceneShaders.Fragment, "#define GROUND\n#define WATER\n");
    private readonly ShaderProgram _glint = new("glint", SceneShaders.Vertex, SceneShaders.GlintFragment, "#define SHADOW\n#define GLINT\n");
    private readonly ShaderProgram _figure = new("figure", SceneShaders.Vertex, SceneShaders.Fragment, "#define SKINNED\n");
    private readonly ShaderProgram _shadow = new("shadow", SceneShaders.Vertex, SceneShaders.ShadowFragment, "#define SHADOW\n");
    private readonly ShaderProgram _figureShadow = new("figure shadow", SceneShaders.Vertex, SceneShaders.ShadowFragment, "#define SHADOW\n#define SKINNED\n");
    private readonly ShaderProgram _sky = new("sky", SceneShaders.SkyVertex, SceneShaders.SkyFragment);
    private readonly ShaderProgram _disc = new("disc", SceneShaders.CardVertex, SceneShaders.CardFragment);
    private readonly ShaderProgram _picture = new("picture in the world", SceneShaders.CardVertex, SceneShaders.CardFragment, "#define PICTURE\n");

    private WorldLight _light = null!;
    private Camera _camera = null!;
    private Matrix4x4 _toClip;

    /// <summary>Shaders count from here: far from the middle of the world, their numbers would be too coarse to tell an eye from its face.</summary>
    private Vector3 _origin;

    public SceneRenderer(Textures textures) => _textures = textures;

    /// <summary>Waves repeat after a while, and shaders have no room for long times.</summary>
    private float Time => (float)(_light.World.Clock.Time % 6283);

    private Vector3 ToDisc => Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new Vector3(-_light.DiscPlace.Y, _light.DiscPlace.X, 0)));

    public void EndFrame() => _meshes.EndFrame();

    private LightPalette Palette => _camera.Light ?? _light.Palette;
    private Vector3 Clearing => new(_camera.Clearing.Middle.X - _origin.X, _camera.Clearing.Middle.Z - _origin.Z, _camera.Clearing.Radius);
    private CloseLight Close => _camera.Light == null ? _light.Close : CloseLight.None;

    /// <summary>Draws into what is open and has been cleared.</summary>
    public void Draw(Camera camera, WorldLight light, ParticleService particles, RenderTarget target)
    {
        var size = target.Size;
        _camera = camera;
        _light = light;
        _cards.Origin = _origin = Vector3.Round(camera.Transform.Position / OriginGrid) * OriginGrid;
        _toClip = Matrix4x4.CreateTranslation(_origin) * camera.View * Projection(camera, size);
        var sight = camera.Sight;

        // Seen from outside, faces run clockwise.
        Rlgl.SetCullFace(HideCounterClockwise);
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
        if (sight.Ground.Count > 0)
            DrawShadows(sight, target);

        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        DrawSolids(sight);
        DrawGround(sight);
        if (camera.Background == CameraBackground.Sky)
            DrawSky(size);

        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(Blending.Opacity, Blending.Rest, Blending.One, Blending.Rest, Blending.Sum, Blending.Sum);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        Rlgl.DisableDepthMask();
        DrawWords(sight);
        DrawSeeThrough(sight);
        DrawParticles(particles);
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetCullFace(HideClockwise);
    }

    /// <summary>The camera looks along z, as the engine does: depth runs from -1 at the near plane to 1 at the far one.</summary>
    private static Matrix4x4 Projection(Camera camera, Vector2 size)
    {
        float near = camera.Near, far = camera.Far, half = camera.HeightAt(1) / 2, aspect = size.X / size.Y;
        return camera.Orthographic
            ? new Matrix4x4 { M11 = 1 / (half * aspect), M22 = 1 / half, M33 = 2 / (far - near), M43 = -(far + near) / (far - near), M44 = 1 }
            : new Matrix4x4 { M11 = 1 / (half * aspect), M22 = 1 / half, M33 = (far + near) / (far - near), M34 = 1, M43 = -2 * far * near / (far - near) };
    }

    /// <summary>The faces towards the sun throw the whole shadow of a closed shape.</summary>
    private void DrawShadows(Sight sight, RenderTarget target)
    {
        _shadows.Resize(target.Width / ShadowPart, target.Height / ShadowPart);
        _shadows.Begin(Color.Clear);
        Rlgl.DisableDepthTest();
        var toSun = Vector3.Normalize(Palette.ToSun);
        foreach (var program in (ReadOnlySpan<ShaderProgram>)[_shadow, _figureShadow])
        {
            program.Use();
            program.Set("toClip", _toClip);
            program.Set("toSun", toSun);
            program.Set("ground", -_origin.Y);
        }

        DrawGlints(sight);
        for (var i = 0; i < sight.Shadows.Count; i++)
            DrawShadow(sight.Shadows[i].Drawable);

        target.Begin(clear: null);
    }

    private void DrawGlints(Sight sight)
    {
        if (sight.Mirrored.Count == 0)
            return;
        Rlgl.DisableBackfaceCulling();
        _glint.Use();
        _glint.Set("toClip", _toClip);
        _glint.Set("time", Time);
        for (var i = 0; i < sight.Mirrored.Count; i++)
        {
            if (sight.Mirrored[i].Drawable is not MeshView { Mesh: { } mesh } view)
                continue;
            _glint.Set("toWorld", Place(view));
            _meshes.Of(mesh).Draw();
        }

        Rlgl.EnableBackfaceCulling();
    }

    private void DrawSolids(Sight sight)
    {
        Prepare(_solid);
        Prepare(_figure);
        for (var i = 0; i < sight.Solid.Count; i++)
            Draw(sight.Solid[i].Drawable, _solid, 0);
    }

    private void DrawGround(Sight sight)
    {
        if (sight.Ground.Count == 0)
            return;
        PrepareGround(_ground);
        PrepareWater(sight);
        var layer = 0;
        for (var i = 1; i < sight.Ground.Count; i++)
            layer += sight.Ground[i].Key != sight.Ground[i - 1].Key ? 1 : 0;
        // The highest first: what it covers needn't be painted.
        for (var i = sight.Ground.Count - 1; i >= 0; i--)
        {
            var drawable = sight.Ground[i].Drawable;
            var mirrors = drawable.Material is { Mirror: > 0 };
            if (mirrors)
            {
                _water.Use();
                _water.Set("mirror", drawable.Material!.Mirror);
            }

            Draw(drawable, mirrors ? _water : _ground, (layer + 1) * Lift);
            layer -= i > 0 && sight.Ground[i].Key != sight.Ground[i - 1].Key ? 1 : 0;
        }
    }

    private void PrepareGround(ShaderProgram program)
    {
        Prepare(program);
        program.Set("shadows", 1, _shadows.Texture);
        program.Set("toMask", new Vector2(1f / (_shadows.Width * ShadowPart), 1f / (_shadows.Height * ShadowPart)));
        program.Set("shadow", Rgb(Palette.Shadow));
    }

    private void PrepareWater(Sight sight)
    {
        PrepareGround(_water);
        _water.Set("time", Time);
        _water.Set("horizon", Rgb(Palette.SkyHorizon));
        _water.Set("disc", Rgb(Palette.Disc));
        _water.Set("discSize", Sine(_light.DiscRadius));
        _water.Set("toDisc", ToDisc);
        _water.Set("glint", sight.Mirrored.Count > 0 ? Rgb(sight.Mirrored[0].Drawable.Material!.Color) : Vector3.One);
    }

    private void DrawWords(Sight sight)
    {
        if (sight.Words.Count == 0)
            return;
        for (var i = 0; i < sight.Words.Count; i++)
            Draw((PictureView)sight.Words[i].Drawable);
        // Once more, as they may stand before the words.
        for (var i = 0; i < sight.Solid.Count; i++)
        {
            if (sight.Solid[i].Drawable is not MeshView { Still: true })
                Draw(sight.Solid[i].Drawable, _solid, 0);
        }
    }

    private void DrawSeeThrough(Sight sight)
    {
        for (var i = 0; i < sight.SeeThrough.Count; i++)
        {
            if (sight.SeeThrough[i].Drawable is PictureView view)
                Draw(view);
            else
                Draw(sight.SeeThrough[i].Drawable, _solid, 0);
        }
    }

    private void Draw(PictureView view)
    {
        if (view.Picture is not { } picture)
            return;
        _cards.Add(view, _camera);
        Flush(_picture, view.Fog, picture);
    }

    private void DrawParticles(ParticleService particles)
    {
        foreach (var effect in particles.Effects)
        {
            if (effect.Count == 0 || !_camera.Sees(effect.Owner.Layer))
                continue;
            if (effect.Mesh is { } mesh)
            {
                DrawSolidParticles(effect, mesh);
                continue;
            }

            _cards.Add(effect, _camera);
        }

        Flush(_disc, fog: true, picture: null);
    }

    private void DrawSolidParticles(ParticleEffect effect, Mesh mesh)
    {
        var vertices = _meshes.Of(mesh);
        _solid.Use();
        SetFog(_solid, true);
        var mostNearby = _camera.Orthographic ? float.MaxValue : LargestSight / Vector3.Distance(mesh.Min, mesh.Max);
        foreach (ref readonly var particle in effect.Live)
        {
            var place = effect.Local ? effect.Transform.ToWorld(particle.Position) : particle.Position;
            // What flies into the eye would fill the screen.
            var size = MathF.Min(effect.SizeOf(particle), Vector3.Distance(place, _camera.Transform.Position) * mostNearby);
            var toWorld = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(particle.Rotation);
            toWorld.Translation = place - _origin;
            var color = effect.ColorOf(particle);
            _look.AsSpan(0, 3).Fill(Vector4.One);
            _look[3] = new Vector4(color.R, color.G, color.B, color.A);
            _look.AsSpan(4).Clear();
            _solid.Set("look", _look);
            _solid.Set("toWorld", toWorld);
            _solid.Set("turn", toWorld);
            vertices.Draw();
        }
    }

    private void Flush(ShaderProgram program, bool fog, Picture? picture)
    {
        if (_cards.Count == 0)
            return;
        program.Use();
        program.Set("toClip", _toClip);
        SetFog(program, fog);
        if (picture != null)
            program.Set("picture", 0, _textures.Of(picture, shrinks: true));
        Rlgl.DisableBackfaceCulling();
        _cards.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    private void DrawShadow(Drawable drawable)
    {
        switch (drawable)
        {
            case MeshView { Mesh: { } mesh }:
                _shadow.Use();
                var toWorld = Place(drawable);
                _shadow.Set("toWorld", toWorld);
                _shadow.Set("clearing", drawable.Material is { Yields: true } ? Clearing : Vector3.Zero);
                Draw(mesh, mirrored: toWorld.GetDeterminant() < 0);
                break;
            case FigureView { Mesh: { } mesh } figure when SetBones(_figureShadow, figure, mesh):
                _meshes.Of(figure.ShadowMesh ?? figure.FarMesh ?? mesh).Draw();
                break;
        }
    }

    private void Draw(Drawable drawable, ShaderProgram rigid, float lift)
    {
        var figure = drawable as FigureView;
        var mesh = figure?.Mesh ?? (drawable as MeshView)?.Mesh;
        if (mesh == null)
            return;
        var program = figure == null ? rigid : _figure;
        program.Use();
        SetFog(program, drawable.Fog, figure != null);
        SetLook(program, drawable, lift);
        if (figure != null)
        {
            if (SetBones(program, figure, mesh))
                _meshes.Of(IsFar(figure) ? figure.FarMesh ?? mesh : mesh).Draw();
            return;
        }

        var toWorld = Place(drawable);
        toWorld.Translation += drawable.Material?.Drift ?? Vector3.Zero;
        Vector3 x = new(toWorld.M11, toWorld.M12, toWorld.M13), y = new(toWorld.M21, toWorld.M22, toWorld.M23), z = new(toWorld.M31, toWorld.M32, toWorld.M33);
        // Faces of a squashed building still look where they should, and a mirrored one isn't seen from inside.
        Vector3 nx = Vector3.Cross(y, z), ny = Vector3.Cross(z, x), nz = Vector3.Cross(x, y);
        var mirrored = Vector3.Dot(x, nx) < 0;
        float side = mirrored ? -1 : 1;
        program.Set("toWorld", toWorld);
        program.Set("turn", new Matrix4x4(nx.X, nx.Y, nx.Z, 0, ny.X, ny.Y, ny.Z, 0, nz.X, nz.Y, nz.Z, 0, 0, 0, 0, 1) * side);
        Draw(mesh, mirrored);
    }

    private Matrix4x4 Place(Drawable drawable)
    {
        var place = drawable.Transform.LocalToWorld;
        place.Translation -= _origin;
        return place;
    }

    private void Draw(Mesh mesh, bool mirrored)
    {
        if (mirrored)
            Rlgl.SetCullFace(HideClockwise);
        _meshes.Of(mesh).Draw();
        if (mirrored)
            Rlgl.SetCullFace(HideCounterClockwise);
    }

    private void Prepare(ShaderProgram program)
    {
        var palette = Palette;
        var close = Close;
        var ambient = _camera.Light == null ? _light.AmbientScale : 1;
        program.Use();
        program.Set("toClip", _toClip);
        program.Set("toSun", Vector3.Normalize(palette.ToSun));
        program.Set("ground", -_origin.Y);
        program.Set("sun", Rgb(palette.Sun));
        program.Set("wrap", close.Wrap);
        program.Set("rim", Rgb(close.Rim));
        program.Set("lantern", new Vector4(Rgb(close.Lantern), 1 / close.LanternReach));
        program.Set("eye", _camera.Transform.Position - _origin);
        program.Set("clearing", Clearing);
        program.Set("ambientUp", Rgb(palette.AmbientUp) * ambient);
        program.Set("ambientSide", Rgb(palette.AmbientSide) * ambient);
        program.Set("ambientDown", Rgb(palette.AmbientDown) * ambient);
    }

    private bool IsFar(FigureView figure)
    {
        (var centre, var radius) = figure.Bounds;
        return _camera.HeightAt(Vector3.Distance(centre, _camera.Transform.Position)) > radius * FarFigures;
    }

    private void SetFog(ShaderProgram program, bool fog, bool figure = false)
    {
        var close = Close;
        var air = _light.AirOf(_camera);
        var most = fog && _camera.Fog && !_camera.Orthographic ? air.Most * (figure ? close.FigureFog : 1) : 0;
        program.Set("near", fog ? new Vector4(Rgb(close.Ground), 1 / close.GroundReach) : Vector4.One);
        program.Set("fog", new Vector3(air.Start, 1 / MathF.Max(air.End - air.Start, 0.01f), most));
        program.Set("air", Rgb(Palette.Fog));
    }

    private void SetLook(ShaderProgram program, Drawable drawable, float lift)
    {
        var material = drawable.Material;
        var color = material == null ? drawable.Color : drawable.Color * material.Color;
        _look[0] = Rgba(drawable.Tint1);
        _look[1] = Rgba(drawable.Tint2);
        _look[2] = Rgba(drawable.Tint3);
        _look[3] = Rgba(color);
        _look[4] = Rgba(material?.Cover ?? Color.Clear);
        if (material is { Behind: > 0 and var behind } && !_camera.Orthographic)
            lift -= 2 * _camera.Near * behind / Vector3.DistanceSquared(drawable.Bounds.Centre, _camera.Transform.Position);
        // The player's own hands have too many creases to let all of their edges shine.
        _look[5] = new Vector4(MathF.Max(material?.Glow ?? 0, drawable is FigureView ? Close.FigureGlow : 0), lift, drawable.Fog ? 1 : 0.4f, material is { Yields: true } ? 1 : 0);
        // The player's own hands need no outline.
        var rim = material?.Rim ?? Color.Clear;
        _look[6] = Rgba(drawable is FigureView && drawable.Fog ? Color.Lerp(Close.FigureRim, rim, rim.A) : rim);
        _look[7] = new Vector4((drawable as FigureView)?.Eyes ?? Vector3.Zero, _camera.Light == null && material != null ? material.Snow * _light.Snow : 0);
        program.Set("look", _look);
    }

    /// <summary>False, with a line in the log, for a figure that has lost a bone: it must not take the others with it.</summary>
    private bool SetBones(ShaderProgram program, FigureView figure, Mesh mesh)
    {
        var count = Math.Min(Math.Min(figure.Bones.Length, mesh.BindPoses.Length), FigureView.MostBones);
        try
        {
            for (var i = 0; i < count; i++)
            {
                var m = figure.BoneToWorld(i);
                m.Translation -= _origin;
                _bones[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
                _bones[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
                _bones[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
            }
        }
        catch (Exception error)
        {
            _light.World.Log.Error(error, figure);
            return false;
        }

        program.Use();
        program.Set("moved", _bones.AsSpan(0, count * 3));
        return true;
    }

    private void DrawSky(Vector2 size)
    {
        var palette = Palette;
        var eye = _camera.Transform;
        var half = _camera.HeightAt(1) / 2;
        Rlgl.DisableBackfaceCulling();
        _sky.Use();
        _sky.Set("ahead", eye.Forward);
        _sky.Set("right", eye.Right * half * size.X / size.Y);
        _sky.Set("up", eye.Up * half);
        _sky.Set("top", Rgb(palette.SkyTop));
        _sky.Set("upper", Rgb(palette.SkyUpper));
        _sky.Set("lower", Rgb(palette.SkyLower));
        _sky.Set("horizon", Rgb(palette.SkyHorizon));
        _sky.Set("air", Rgb(palette.Fog));
        _sky.Set("disc", Rgb(palette.Disc));
        _sky.Set("heights", new Vector3(Sine(_light.SkyHeight), palette.SkyStops.X, palette.SkyStops.Y));
        var place = Angles.ToRotation(new Vector3(-_light.DiscPlace.Y, _light.DiscPlace.X, 0));
        _sky.Set("toDisc", Vector3.Transform(Vector3.UnitZ, place));
        _sky.Set("discRight", Vector3.Transform(Vector3.UnitX, place));
        _sky.Set("discUp", Vector3.Transform(Vector3.UnitY, place));
        _sky.Set("discSize", Sine(_light.DiscRadius));
        _nothing.Draw(corners: 3);
        Rlgl.EnableBackfaceCulling();
    }

    private static float Sine(float degrees) => MathF.Sin(degrees * MathF.PI / 180);
    private static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
    private static Vector4 Rgba(Color color) => new(color.R, color.G, color.B, color.A);
}
