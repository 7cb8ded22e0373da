using System.Numerics;
using Ashmere.Map;
using Ashmere.Map.Data;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.Content.Environments;

/// <summary>Here and there somebody keeps a fire: smoke rises over the roofs far from the player, where it hides nothing.</summary>
public sealed class Chimneys : SceneComponent
{
    // Tiles of that zoom are about fifty metres wide.
    private const int Fires = 24, Zoom = 19, Reach = 7;
    private const float Nearest = 110, Farthest = 330, RoofHeight = 8, Lean = 28, FarStep = 50;
    private const double SecondsBetweenLooks = 1;

    private readonly MapTile[] _cells = new MapTile[Fires];
    private double _nextLook;
    private Vector3 _lookedFrom;

    public required Transform Center { get; set; }
    public required ParticleEffect[] Smoke { get; set; }

    public static SceneObject Create(Transform center)
    {
        var chimneys = new SceneObject("Chimneys");
        var smoke = new ParticleEffect[Fires];
        for (int i = 0; i < Fires; i++)
        {
            var fire = new SceneObject("Smoke") { Transform = { LocalRotation = Angles.ToRotation(0, 0, Lean) } };
            smoke[i] = chimneys.AddChild(fire).Add(new ParticleEffect
            {
                StartSize = new(2.4f, 3.4f), StartSpeed = new(1.7f, 2.2f), Lifetime = new(9, 11), Growth = 2.8f, Spread = 5, Rate = 0.7f, Duration = 1000, Loops = true,
                MostParticles = 12, PlaysOnEnable = false, Local = true,
            });
        }

        chimneys.Add(new Chimneys { Center = center, Smoke = smoke });
        return chimneys;
    }

    protected override void OnFrame()
    {
        // A far step is one of the world's origin, and the fires go along with it.
        if (!MapView.HasInstance || (World.Clock.Time < _nextLook && Vector3.Distance(Center.Position, _lookedFrom) < FarStep))
            return;
        (_nextLook, _lookedFrom) = (World.Clock.Time + SecondsBetweenLooks, Center.Position);
        Color air = Color.Lerp(World.Use<WorldLight>().Palette.Fog, Color.White, 0.45f);
        for (int i = 0; i < Fires; i++)
        {
            (Smoke[i].StartColor, Smoke[i].EndColor) = (air.WithAlpha(0.75f), air.WithAlpha(0));
            if (Smoke[i].Playing)
                Smoke[i].Transform.Position = PlaceOf(_cells[i]);
            if (!Smoke[i].Playing || !IsFar(Smoke[i].Transform.Position))
                Light(i);
        }
    }

    /// <summary>Whether there is a fire depends on the place on earth alone, so whoever comes back finds it again.</summary>
    private static bool HasFire(MapTile cell) => (uint)(cell.X * 73856093 + cell.Y * 19349663) * 2654435761u >> 30 == 0;

    private static Vector3 PlaceOf(MapTile cell)
    {
        GeoRectangle box = cell.Boundary;
        return MapView.FromLatLngToPosition(new GeoCoordinates((box.West + box.East) / 2, (box.North + box.South) / 2)) with { Y = RoofHeight };
    }

    private bool IsFar(Vector3 place) => Vector3.Distance(place, Center.Position) is > Nearest and < Farthest;

    private void Light(int fire)
    {
        Smoke[fire].Stop(clear: true);
        MapTile here = MapView.FromPositionToTileCoord(Center.Position, Zoom);
        for (int i = 0; i < (2 * Reach + 1) * (2 * Reach + 1); i++)
        {
            (int x, int y) = (here.X - Reach + i % (2 * Reach + 1), here.Y - Reach + i / (2 * Reach + 1));
            if (x < 0 || y < 0 || x >> Zoom > 0 || y >> Zoom > 0)
                continue;
            var cell = new MapTile(Zoom, x, y);
            if (!HasFire(cell) || IsLit(cell) || !IsFar(PlaceOf(cell)))
                continue;
            _cells[fire] = cell;
            Smoke[fire].Transform.Position = PlaceOf(cell);
            Smoke[fire].Play();
            return;
        }
    }

    private bool IsLit(MapTile cell)
    {
        for (int i = 0; i < Fires; i++)
        {
            if (_cells[i] == cell && Smoke[i].Playing)
                return true;
        }

        return false;
    }
}
