using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>
/// Pop-ups with a headline and a text, for what deserves more than a passing line. One ordinary pop-up shows at a time;
/// lasting ones stay beside it until their time is over. Sizes are "SMALL" and "MEDIUM"; any other shows nothing.
/// </summary>
public sealed class MyNotifications : Manager<MyNotifications>
{
    private NotificationCanvas? _canvas;

    private NotificationCanvas Canvas => _canvas ??= Object.Add<NotificationCanvas>();

    public void pushMyNotification(string headerMessage, string infoMessage, float _duration, string OPTION_BOX) =>
        Push(headerMessage, infoMessage, _duration, OPTION_BOX, isLasting: false);

    /// <summary>No later pop-up replaces this one.</summary>
    public void pushMyNotificationNeverHide(string headerMessage, string infoMessage, float _duration, string OPTION_BOX) =>
        Push(headerMessage, infoMessage, _duration, OPTION_BOX, isLasting: true);

    /// <summary>Takes the ordinary pop-up away.</summary>
    public void destroypushMyNotification() => Canvas.RemoveOrdinary();

    private void Push(string title, string text, float seconds, string size, bool isLasting)
    {
        Canvas.RemoveOrdinary();
        if (size is "SMALL" or "MEDIUM")
        {
            Canvas.Show(title, text, seconds, isLarge: size == "MEDIUM", isLasting);
        }
    }
}
