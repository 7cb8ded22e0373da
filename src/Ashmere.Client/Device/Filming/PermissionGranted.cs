/*
 * Carries the player's answer, where false means that filming was refused.
 */
namespace Ashmere.Combat;

public delegate void PermissionGranted(bool permissionGranted);
