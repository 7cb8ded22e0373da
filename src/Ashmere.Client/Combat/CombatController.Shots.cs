/*
 * Carries a shot of the player through the model and then shows its outcome. OnShotFired updates
 * and runs the shoot command first, because everything it shows afterwards reads the results that
 * the command left in the model and in the hits. ShowHit then handles each hit: it kills or hurts
 * the struck actor, and passes props to OnHitProp and rotlings to ShowRotlingHit. Hanging rotlings
 * and the bait's score feedback come last. A shot needs at least one contact, and its contacts
 * must be in the same order as its hits.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Ashmere.UX;
using Korvane.Sdk.Audio;
using ObjectPool;

// The player's shots: the model says what each hit did, here one sees it.
public sealed partial class CombatController
{
    /// <summary>
    /// Both conditions in OnShotFired must hold. A clip of 30 warns at 2 rounds, since 2 is below 3
    /// and 2 * 3 is at most 30. A clip of 5 warns only at 1, since 2 * 3 exceeds 5. Multiplying
    /// avoids the rounding that a division of whole numbers would bring.
    /// </summary>
    private const int LastRounds = 3;
    private const float PropPushMin = 5, PropPushMax = 10, HeadBlood = 1, BodyBlood = 0.5f;

    /// <summary>
    /// One command serves shot after shot, so its targets must be replaced before each run, or it
    /// would strike those of the shot before.
    /// </summary>
    private ShootCommand _playerShootCommand = null!;
    private CombatNotificationView? _shotFeedback;

    /// <summary>What the player's last shot struck in place of whoever hides behind it.</summary>
    [NotCopied]
    public CoverModel? StruckCover { get; private set; }

    public void OnShotFired(CombatPlayerShot shot)
    {
        // Set before the command runs, from the first contact alone; a shot that meets no cover
        // there resets it to null.
        StruckCover = (shot.Contacts[0].ActorView as CoverView)?.Model;
        var weapon = Ged.Instance.Get<Weapon>(_combat.Weapon.Id);
        foreach (var rotling in _aliveRotlings)
            rotling.AddSpeed(weapon.RotlingMoveSpeedMultiplier);
        _companions.ForEach(companion => companion.FlinchAt(shot.Contacts[^1].Ray));
        _playerShootCommand.UpdateTargets(shot.Hits);
        _pipeline.ExecuteCommand(_playerShootCommand);

        _combatPlayerView.Fire((float)_combat.CurrentRecoilRadius, shot.Contacts[^1], _combat.CurrentMultiHitShot);
        // Of few rounds, only the last third.
        if (_combat.Weapon.ClipAmmo < LastRounds && _combat.Weapon.ClipAmmo * 3 <= _combat.Weapon.ClipSize)
            _combatPlayerView.OnLastRounds();
        for (var i = 0; i < shot.Hits.Count; i++)
            ShowHit(weapon, shot.Hits[i], shot.Contacts[i]);
        // Comes after the hits, so a hanging rotling that ShowHit has already killed is found dead
        // and left alone.
        ShootWhoHangsAt(shot.PointerPosition, weapon);
        if (_combat.LatestShotSequenceEvent != CombatModel.ShotEvent.None)
            ShowShotFeedback(shot.Contacts[^1].Ray);
    }

    /// <summary>Half turns from the victim's front to where the blow goes, positive to its right.</summary>
    public static float GetDamageDirection(Vector3 victimForward, Vector3 damageFromDirection)
    {
        // Rounding can push the cosine just past 1, for which Acos gives NaN, hence the clamp. For
        // a victim facing +Z, a blow towards +X gives 0.5 and one towards -X gives -0.5. A blow
        // from behind gives 0, and one from straight ahead gives 1.
        var cos = Vector3.Dot(Vector3.Normalize(victimForward), Vector3.Normalize(damageFromDirection));
        var halfTurns = MathF.Acos(Math.Clamp(cos, -1, 1)) / MathF.PI;
        return Vector3.Cross(victimForward, damageFromDirection).Y < 0 ? -halfTurns : halfTurns;
    }

    private void ShowHit(Weapon weapon, in CombatPlayerShotHit hit, in ShotContact contact)
    {
        StoryManager.Instance.Event(GameEvent.Shoot, hit.Details.ActorModel);
        if (_combat.InfiniteMode)
            CombatInfoHelpers.PlayerHitLog(_combatInfo, hit, _combat.CurrentShotSequenceScoreDelta, _combat.GetMultiplier());
        else
            CombatInfoHelpers.PlayerHitLog(_combatInfo, hit, "");
        if (weapon.WeaponClass == WeaponClass.Bow)
            StoryManager.Instance.Event(GameEvent.BowChargedShotFired, DamageHelpers.GetWeaponCharge(weapon, _combat.WeaponChargeStartedTime, GetTime()));
        // The model counted no hit on an actor, so there is no health or damage to show. What was
        // struck may still be a prop or a hanging rotling.
        if (!hit.Details.HasLandedOnActor)
        {
            if (contact.EntityType == CombatEntityType.Prop)
                OnHitProp(contact);
            else if (contact.EntityCollider?.ParentView is { IsDead: false } hanging)
                ShootHanging(hanging, weapon, contact);
            return;
        }

        bool isHead = hit.EntityColliderType == ColliderType.Head, isIneffective = hit.EntityColliderType == ColliderType.Helmet;
        float before = (float)hit.Details.ActorHealthBeforeHit, damage = before - (float)hit.Details.ActorHealthAfterHit, blood = isHead ? HeadBlood : BodyBlood;
        (var amount, var strength) = (DamageAmountType.Normal, 0);
        if (contact.ActorView is CombatRotlingView struck)
        {
            // A multiplier of 1.5 turns a headshot's blood of 1 into 1.5 and marks the damage as
            // increased; 0.5 halves the blood and marks it as decreased. Exactly 1 changes
            // nothing. If several modifiers name the type, their factors all apply to the blood,
            // but the last one other than 1 sets the mark.
            foreach (var modifier in weapon.RotlingModifier)
            {
                if (modifier.RotlingType != struck.Model!.RotlingType)
                    continue;
                blood *= (float)modifier.DamageMultiplier;
                if (modifier.DamageMultiplier != 1)
                    (amount, strength) = modifier.DamageMultiplier > 1 ? (DamageAmountType.Increased, 1) : (DamageAmountType.Decreased, -1);
            }
        }

        // Only a headshot shows whether the weapon suits the rotling; damage elsewhere is shown as
        // secondary.
        var shown = isHead ? amount : DamageAmountType.Secondary;
        // The model has already taken in the whole shot, so IsDead alone could be true even for a
        // pellet that landed before the fatal one. The health after this very hit tells them
        // apart. Pellets that land after the fatal one pass as well, but the kill methods ignore a
        // target that is already removed.
        var isDead = hit.Details.ActorHealthAfterHit <= 0 && hit.Details.ActorModel!.IsDead;
        // The cases with isDead must stand before the plain ones of the same type, which would
        // otherwise catch the dead too.
        switch (contact.ActorView)
        {
            case CombatRotlingView rotling when isDead:
                KillRotling(rotling, contact.Ray.Direction, contact.Hit.Object, (float)_combat.Weapon.KnockBackForce, damage, shown);
                break;
            case CombatRotlingView rotling:
                rotling.Hurt(GetDamageDirection(rotling.Transform.Forward, contact.Ray.Direction), damage, shown);
                break;
            case CombatHeroView hero when isDead:
                // Looks among the human enemies only; a hero who isn't in that list isn't killed
                // here.
                KillHero(hero, _humanEnemies, damage, shown);
                break;
            case CombatHeroView hero:
                hero.Hurt(damage, shown, playerShot: true);
                break;
            case CoverView cover:
                cover.OnHit(playerShot: true);
                if (isDead)
                    DestroyCover(cover);
                break;
            case PropView prop:
                prop.OnHit(playerShot: true);
                OnHitProp(contact);
                break;
        }

        if (isHead || isIneffective)
            AudioEventManager.Instance.PlayEvent(isHead ? "Combat/HeadHit" : "Combat/ArmourHit", contact.Hit.Object);
        if (isIneffective && CombatAssetHolder.Instance.Ricochet is { } ricochet)
            PoolManager.PooledInstantiate(ricochet, contact.Hit.Point, Angles.Look(contact.Hit.Normal), null, worldSpace: true, Activation.TemplateState);
        // Runs after the kill, so body parts may come off a rotling that has just died.
        if (contact.ActorView is CombatRotlingView target)
            ShowRotlingHit(target, weapon, hit, contact, damage, blood, strength);
    }

    private void ShowRotlingHit(
        CombatRotlingView rotling, Weapon weapon, in CombatPlayerShotHit hit, in ShotContact contact, float damage, float blood, int strength)
    {
        bool isHead = hit.EntityColliderType == ColliderType.Head, isIneffective = hit.EntityColliderType == ColliderType.Helmet;
        var before = (float)hit.Details.ActorHealthBeforeHit;
        // A helmet stops the hit: no blood, no decal and no lost limb, just the notification
        // below.
        if (!isIneffective)
        {
            _combatPlayerView.OnShotLanded(blood, contact);
            var isLimb = hit.EntityColliderType is ColliderType.Head or ColliderType.Arm or ColliderType.Leg;
            // Damage above the health before the hit means that health fell below zero: 30 down to
            // -5 is a damage of 35 and may cost a limb, while 30 down to 0 may not. A forearm
            // needs no such surplus and can come off a rotling that lives on.
            if (_isGoreEnabled && rotling.Model!.CanBeDismembered && ((isLimb && damage > before) || hit.EntityColliderType == ColliderType.ForeArm))
            {
                if (Chance.Value < GetChanceOfDismemberment(rotling.Model.RotlingType))
                    rotling.DetachBodyPart(contact.Hit.Object.Transform, isHead, _groundPlane);
            }
            else if (!_isGoreEnabled && damage > before && before > 0)
            {
                // Stands in for the lost limb when gore is off, whichever part was struck. As
                // health had to be above zero before, further pellets into a dead rotling don't
                // repeat it.
                rotling.HeadShotFX(contact.Hit.Point);
            }

            rotling.BloodDecal(contact.Hit, explosion: false);
            if (CombatAssetHolder.Instance.GetWeapon(weapon.Id).HitObject is { } remains)
                rotling.HitObject(contact.Hit, remains);
        }

        // An ordinary body hit brings no notification; it takes a helmet, a head or a weapon
        // modifier, and a rotling that was alive before the hit.
        if ((isIneffective || strength != 0 || isHead) && before > 0 && !AREnabled && !_combat.InfiniteMode && DeviceHelpers.IsCombatHUDEnabled())
            rotling.ActivateNotification(isHead, missed: false, strength, playerShot: true, isIneffective);
    }

    private void OnHitProp(in ShotContact contact)
    {
        var struck = contact.Hit.Object;
        // The collider may sit deep inside a prop, so the prop is looked for above the struck
        // object as well. It stays null for scenery that isn't in _props.
        var prop = _props.Values.FirstOrDefault(candidate => struck == candidate || struck.Transform.IsBelow(candidate.Transform));
        (var destructible, var animated) = (struck.Get<CombatDestructiblePropView>(), struck.Get<CombatAnimatedPropView>());
        if (destructible is { IsDestroyed: false })
            RegisterEffect(destructible.DestroyProp(_groundPlane));
        animated?.AnimateProp();
        // Only an object with neither component is pushed. One that is already destroyed still has
        // its component, so it isn't pushed either.
        if (destructible == null && animated == null)
            PushProp(contact);
        // The dictionary leads from model to view, so the entry is searched by its view to learn
        // the type.
        if (prop != null && _props.First(entry => entry.Value == prop).Key.Type == PropType.Destructible)
            OnDamageDueToDestructibleProp(prop);
    }

    private void PushProp(in ShotContact contact)
    {
        if (contact.Hit.Body is { } body)
        {
            // Half the force is added upwards, so that the prop hops. A knock-back of 200 is cut
            // to 10, with 5 upwards; one of 2 is raised to 5, with 2.5 upwards.
            var force = Math.Clamp((float)_combat.Weapon.KnockBackForce, PropPushMin, PropPushMax);
            body.AddImpulse(contact.Ray.Direction * force + Vector3.UnitY * (force / 2));
        }
    }

    /// <summary>At a bait, a shot tells what it scored.</summary>
    private void ShowShotFeedback(Ray shotRay)
    {
        var multiplier = (float)_combat.CurrentShotSequenceMultiplierDelta;
        // A miss that cost no multiplier has nothing to tell.
        if (_combat.LatestShotSequenceEvent == CombatModel.ShotEvent.BaitTargetMissed && multiplier == 0)
            return;
        var isOneshot = _combat.LatestShotSequenceEvent == CombatModel.ShotEvent.BaitTargetOneshot;
        if (_combatCameraComponent.ActivateNotification(shotRay.At(isOneshot ? 3 : 4)) is not { } notification)
            return;
        // The previous notification is cut short only once a new one is there; when none can be
        // had, the old one runs its course.
        _shotFeedback?.OverrideDestroyTime(0);
        _shotFeedback = notification;
        var score = TextHelpers.Prettify(MathF.Round((float)_combat.CurrentShotSequenceScoreDelta));
        // A loss brings its own minus sign, as in -1.0x, but a gain has none, so the last case
        // puts the plus in front: 0.5 becomes +0.5x. That case also takes the one-shot kill.
        var change = multiplier.ToString("0.0", Localization.Instance.Culture) + "x";
        (var first, var second) = _combat.LatestShotSequenceEvent switch
        {
            CombatModel.ShotEvent.BaitTargetMissed => (Text("Bait.Narration.Missed"), change),
            CombatModel.ShotEvent.BaitTargetBodyshot => (score, multiplier == 0 ? Text("Bait.Narration.Resisted") : $"{Text("Bait.Narration.Resisted")} {change}"),
            CombatModel.ShotEvent.BaitTargetHeadshot => (score, ""),
            _ => (score, multiplier == 0 ? "" : "+" + change),
        };
        if (_combat.LatestShotSequenceEvent is CombatModel.ShotEvent.BaitTargetMissed or CombatModel.ShotEvent.BaitTargetBodyshot)
            notification.SetWeakSkin();
        else
            notification.SetStrongSkin();
        notification.UpdateText(first, second);

        static string Text(string key) => Korvane.Sdk.UX.Globalization.Localization.Instance.GetText(key);
    }
}
