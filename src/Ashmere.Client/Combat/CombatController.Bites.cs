namespace Ashmere.Combat;

// Whoever bites the player is seen while he does it.
public sealed partial class CombatController
{
    /// <summary>
    /// From where the player stands, as high as a face is there at least. Three fit side by side into the narrowest picture, and the higher up
    /// the nearer they are to his weapon.
    /// </summary>
    private static readonly Vector3[] s_bitePlaces = [new(-0.38f, 1.2f, 1.25f), new(0, 1.32f, 1.35f), new(0.38f, 1.43f, 1.25f)];

    private const int BehindWeapon = 2;

    /// <summary>How far somebody goes for a better place.</summary>
    private const float Detour = 0.25f;

    private readonly CombatRotlingView?[] _biters = new CombatRotlingView?[s_bitePlaces.Length];

    /// <summary>Each keeps its place until it dies or goes for somebody else, unless it only waits there for its turn.</summary>
    private void ChooseBitePlaces()
    {
        if (AREnabled)
            return;
        for (var i = 0; i < _biters.Length; i++)
        {
            if (_biters[i] is { IsAboutToBitePlayer: false })
                _biters[i] = null;
        }

        foreach (var rotling in _aliveRotlings)
        {
            var place = Array.IndexOf(_biters, rotling);
            if (place < 0 && rotling.IsAboutToBitePlayer && (place = FindBitePlace(rotling)) >= 0)
            {
                _biters[place]?.BitePlace = null;
                _biters[place] = rotling;
            }

            rotling.BitePlace = place < 0 ? null : _playerPosition + s_bitePlaces[place];
        }
    }

    /// <summary>The nearest one that is free, or whose owner can't bite yet.</summary>
    private int FindBitePlace(CombatRotlingView rotling)
    {
        var best = -1;
        for (var i = 0; i < _biters.Length; i++)
        {
            if ((_biters[i] is not { } owner || (rotling.IsInReachOfPlayer && !owner.IsInReachOfPlayer)) && (best < 0 || Distance(i) < Distance(best)))
                best = i;
        }

        return best;

        float Distance(int place) => MathF.Abs(_playerPosition.X + s_bitePlaces[place].X - rotling.Transform.Position.X) + (place == BehindWeapon ? Detour : 0);
    }
}
