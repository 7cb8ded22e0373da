namespace Ashmere.Model;

public enum VisibilityEnum
{
    Visible = 0,
    Queueable = 1,
}
