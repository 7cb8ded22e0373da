/*
 * Looks up the scene's CombatEnvironment when enabled and replaces its own children with a copy of
 * the matching place's dusk content. An unknown name, or no environment at all, falls back to the
 * Street.
 */
using Ashmere.Client.Services;
using Ashmere.Combat;
using Ashmere.Content.Environments;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>Shows the place that was just fought for, at dusk.</summary>
public sealed class PlaceOfFight : SceneComponent
{
    protected override void OnEnable()
    {
        string? name = World.Find<CombatEnvironment>()?.Owner.Name;
        CombatAssetHolder.MissionEnvironment place = Array.Find([FightPlaces.Yard, FightPlaces.Quay], place => place.Name == name) ?? FightPlaces.Street;
        World.Copy(place.Object3D!.Find(CombatEnvironment.DuskOrDawnString)!.Get<BuiltWhenSeen>()!.Content.Value, Owner.ClearChildren().Transform);
    }
}
