using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content.Environments;

/// <summary>Here and there somebody keeps a fire: smoke rises over the roofs far from the player, where it hides nothing.</summary>
public sealed class Chimneys : SceneComponent
{
    private const int Fires = 24;
    private const float Cell = 60, Nearest = 110, Farthest = 330, RoofHeight = 8, Lean = 28;
    private const double SecondsBetweenLooks = 1;

    private readonly (int X, int Z)[] _cells = new (int, int)[Fires];
    private double _nextLook;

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
                MostParticles = 12, PlaysOnEnable = false,
            });
        }

        chimneys.Add(new Chimneys { Center = center, Smoke = smoke });
        return chimneys;
    }

    protected override void OnFrame()
    {
        if (World.Clock.Time < _nextLook)
            return;
        _nextLook = World.Clock.Time + SecondsBetweenLooks;
        Color air = Color.Lerp(World.Use<WorldLight>().Palette.Fog, Color.White, 0.45f);
        for (int i = 0; i < Fires; i++)
        {
            (Smoke[i].StartColor, Smoke[i].EndColor) = (air.WithAlpha(0.75f), air.WithAlpha(0));
            if (!Smoke[i].Playing || !IsFar(PlaceOf(_cells[i])))
                Light(i);
        }
    }

    /// <summary>Whether a cell has a fire depends on the cell alone, so whoever comes back finds it again.</summary>
    private static bool HasFire((int X, int Z) cell) => (uint)(cell.X * 73856093 + cell.Z * 19349663) * 2654435761u >> 30 == 0;

    private static Vector3 PlaceOf((int X, int Z) cell) => new((cell.X + 0.5f) * Cell, RoofHeight, (cell.Z + 0.5f) * Cell);

    private bool IsFar(Vector3 place) => Vector3.Distance(place, Center.Position) is > Nearest and < Farthest;

    private void Light(int fire)
    {
        Smoke[fire].Stop();
        const int reach = (int)(Farthest / Cell) + 1;
        (int x, int z) = ((int)MathF.Floor(Center.Position.X / Cell), (int)MathF.Floor(Center.Position.Z / Cell));
        for (int i = 0; i < (2 * reach + 1) * (2 * reach + 1); i++)
        {
            (int X, int Z) cell = (x - reach + i % (2 * reach + 1), z - reach + i / (2 * reach + 1));
            if (!HasFire(cell) || !IsFar(PlaceOf(cell)) || IsLit(cell))
                continue;
            _cells[fire] = cell;
            Smoke[fire].Transform.Position = PlaceOf(cell);
            Smoke[fire].Play();
            return;
        }
    }

    private bool IsLit((int X, int Z) cell)
    {
        for (int i = 0; i < Fires; i++)
        {
            if (_cells[i] == cell && Smoke[i].Playing)
                return true;
        }

        return false;
    }
}
