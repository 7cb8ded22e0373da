/*
 * Sets up a hero without a fight's model, for menus and the photo booth. MenuInit and
 * PhotoboothInit share Pose, choose an animation mode and force one update of the state machine.
 * PhotoboothInit also sets _isInPhotobooth, which Restart reads to put up the single collider;
 * Recycle takes it down again.
 */
namespace Ashmere.Combat;

using ObjectPool;

// Heroes on show, in menus, dialogues and before the camera: they stand there and fight nobody.
public sealed partial class CombatHeroView
{
    private CapsuleCollider? _photoboothCollider;
    private bool _isInPhotobooth;

    /// <summary>Call it before the figure is switched on; its first picture has the pose already.</summary>
    public void MenuInit(string id, bool isLoadout)
    {
        Pose(id);
        if (isLoadout)
            AnimationController!.SetLoadout(true);
        else
            AnimationController!.SetMenu(true);
        AnimationController.ForceStateMachineUpdate();
    }

    /// <inheritdoc cref="MenuInit"/>
    public override void PhotoboothInit(string id)
    {
        Pose(id);
        // Has to be set before Restart runs, or the limbs keep their own colliders.
        _isInPhotobooth = true;
        AnimationController!.SetPhotobooth(true);
        AnimationController.ForceStateMachineUpdate();
    }

    public int NumPhotoboothAnimations() => AnimationController!.PhotoboothNumAnims;

    public int CurrentPhotoBoothAnimationIndex() => AnimationController!.PhotoboothIndex;

    public void ShowNextPhotoboothAnimation() => AnimationController!.NextPhotoboothAnimation(Effects);

    private void Pose(string id)
    {
        // Posing again reuses the controllers that are there already.
        AnimationController ??= Owner.AddPoolableBehaviour<CombatHeroAnimationController>(persistent: false);
        AnimationController.Init(NavigationModel, Owner.GetBelow<Animator>(includeInactive: true)!);
        AnimationController.SetInsert();
        Effects ??= Owner.AddPoolableBehaviour<CombatHeroEffectController>(persistent: false);
        Effects.InitMenu(id);
    }

    /// <summary>Taps meet one simple shape instead of every limb.</summary>
    private void SetupPhotoboothCollider()
    {
        // Clears an earlier capsule, so that calling this twice doesn't leave two.
        RemovePhotoboothCollider();
        foreach (var collider in Owner.GetAllBelow<Collider>(includeInactive: true))
            collider.Enabled = false;
        // Added after the loop, which would have switched it off with the others.
        _photoboothCollider = Owner.Add(new CapsuleCollider { Height = 2, Radius = 0.6f, Center = new(0, 1, 0) });
    }

    private void RemovePhotoboothCollider()
    {
        if (_photoboothCollider == null)
            return;
        _photoboothCollider.Destroy();
        _photoboothCollider = null;
        // Switches on whatever colliders lie below, also those that were off before the setup.
        foreach (var collider in Owner.GetAllBelow<Collider>(includeInactive: true))
            collider.Enabled = true;
    }
}
