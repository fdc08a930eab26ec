using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>Short texts that tell the player what happened: they drift over the game for a few seconds.</summary>
public sealed class MotionTextManager : Manager<MotionTextManager>
{
    public enum DoColor
    {
        Blue,
        DarkBlue,
        Red,
        Orange,
        DarkOrange,
        Yellow,
        Green,
        Grey,
        Ruby,
        LightGrey,
        Black,
        White,
        Lila,
    }

    /// <summary>Told of each text that is shown.</summary>
    public event Action<string>? Shown;

    public void instentiateTextWithMotion2D(string DYNAMIC_TEXT) => Shown?.Invoke(DYNAMIC_TEXT);

    public void instentiateTextWithMotion2D(string DYNAMIC_TEXT, DoColor doColor, bool SILENT_MODE, int fontSize) => Shown?.Invoke(DYNAMIC_TEXT);

    public void instentiateTextWithMotion2DupperCenterFast(string DYNAMIC_TEXT, DoColor doColor, bool SILENT_MODE, int fontSize) => Shown?.Invoke(DYNAMIC_TEXT);
}
