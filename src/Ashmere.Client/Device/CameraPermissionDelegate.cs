/*
 * Takes the player's answer when DeviceHelpers.IsCameraAllowed asks for the camera.
 */
namespace Ashmere.Client.Services;

public delegate void CameraPermissionDelegate(bool isAllowed);
