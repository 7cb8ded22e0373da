namespace Ashmere.Model;

public enum LocationPermissionLoopEvents
{
    LocationPermissionIngameRequest = 0,
    LocationPermissionIngameDecline = 1,
    LocationPermissionFacepalmAccept = 2,
    LocationPermissionFacepalmDecline = 3,
    LocationPermissionMapScene = 4,
    LocationPermissionIngameAccept = 5,
    LocationPermissionSystemDecline = 6,
    LocationPermissionSettingsScreen = 7,
    LocationPermissionSystemAccept = 8,
}
