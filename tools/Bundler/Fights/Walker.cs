namespace Bundler.Fights;

using System.Numerics;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;

/// <summary>A rotling on its way.</summary>
internal sealed class Walker(RotlingModel model, Rotling row, Vector2 position, float speed) : Figure(model, position)
{
    private float _speed = speed;

    public RotlingModel Rotling { get; } = model;

    /// <summary>The companion or survivor it has caught; null while it wants the player.</summary>
    public Figure? Victim { get; set; }

    /// <summary>When the blow that it began will land.</summary>
    public long? BlowTime { get; set; }

    /// <summary>Noise makes angry rotlings faster.</summary>
    public void AddSpeed() => SetSpeed(_speed + (float)row.MoveSpeedIncreasePerShot);

    public void Fall()
    {
        IsLow = true;
        SetSpeed((float)row.CrawlSpeedBaseMin);
    }

    /// <summary>Returns whether it is close enough to strike.</summary>
    public bool WalkTo(Vector2 target, float seconds)
    {
        var way = target - Position;
        if (way.Length() <= (float)Rotling.AttackRange)
            return true;
        Position += Vector2.Normalize(way) * _speed * seconds;
        return false;
    }

    private void SetSpeed(float speed) => _speed = IsLow
        ? Math.Clamp(speed, (float)row.CrawlSpeedBaseMin, (float)row.CrawlSpeedMax)
        : Math.Clamp(speed, (float)row.MoveSpeedBaseMin, (float)row.MoveSpeedMax);
}
