using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Short texts that tell the player about events. They float over the game for a few seconds and can be read again in the <see
/// cref="CanvasLoggerManager"/>. Methods with a SILENT_MODE drop floods; those for the middle also drop texts of blocked players.
/// </summary>
[PartOf(Home.Game)]
public sealed partial class MotionTextManager : Manager<MotionTextManager>
{
    private readonly FloodLimit _flood = new();
    private MotionTextCanvas? _canvas;

    /// <summary>Colours of texts. Save games and other players know them by name.</summary>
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

    public event Action<string>? Shown;

    private MotionTextCanvas Canvas => _canvas ??= Object.Add<MotionTextCanvas>();

    /// <summary>The colour with exactly this name; Blue for White, Lila and any other text.</summary>
    public static DoColor getMotionTextColor(string COLOR) =>
        Enum.TryParse<DoColor>(COLOR, out var color) && color <= DoColor.Black && color.ToString() == COLOR ? color : DoColor.Blue;

    public void instentiateTextWithMotion2D(string DYNAMIC_TEXT) => Show(DYNAMIC_TEXT, MotionTextPlace.Center);

    public void instentiateTextWithMotion2D(string DYNAMIC_TEXT, DoColor doColor, bool SILENT_MODE, int fontSize)
    {
        if (!Doors.All<MutedText>().Any(m => m.IsMuted(DYNAMIC_TEXT)) && !SILENT_MODE && _flood.Allows(World, "instentiateTextWithMotion2D"))
        {
            Show(DYNAMIC_TEXT, MotionTextPlace.Center, doColor, fontSize);
        }
    }

    /// <summary>Shows a text. Tags of <see cref="RichText"/> work only with <paramref name="richEditor"/>.</summary>
    public void instentiateTextWithMotion2DPro(string DYNAMIC_TEXT, DoColor doColor, bool SILENT_MODE, bool richEditor)
    {
        if (!Doors.All<MutedText>().Any(m => m.IsMuted(DYNAMIC_TEXT)) && !SILENT_MODE && _flood.Allows(World, "instentiateTextWithMotion2DPro"))
        {
            Show(DYNAMIC_TEXT, MotionTextPlace.Center, doColor, isRich: richEditor);
        }
    }

    public void instentiateTextWithMotion2DupperLeft(string DYNAMIC_TEXT, DoColor doColor = DoColor.White) =>
        Show(DYNAMIC_TEXT, MotionTextPlace.UpperLeft, doColor);

    public void instentiateTextWithMotion2DupperLeft(string DYNAMIC_TEXT, int textSize) =>
        Show(DYNAMIC_TEXT, MotionTextPlace.UpperLeft, fontSize: textSize);

    public void instentiateTextWithMotion2DupperRight(string DYNAMIC_TEXT, DoColor doColor = DoColor.White) =>
        Show(DYNAMIC_TEXT, MotionTextPlace.UpperRight, doColor);

    public void instentiateTextWithMotion2DupperCenterFast(string DYNAMIC_TEXT, DoColor doColor, bool SILENT_MODE, int fontSize)
    {
        if (!SILENT_MODE && _flood.Allows(World, "instentiateTextWithMotion2DupperCenterFast"))
        {
            Show(DYNAMIC_TEXT, MotionTextPlace.UpperCenter, doColor, fontSize);
        }
    }

    public void instentiateTextWithMotion2DButtomLeft(string DYNAMIC_TEXT, DoColor doColor = DoColor.White) =>
        Show(DYNAMIC_TEXT, MotionTextPlace.BottomLeft, doColor);

    /// <summary>Removes all texts over the game, for example for a photo.</summary>
    public void destroyAllMotionTexts()
    {
        _canvas?.Clear();
        foreach (var text in World.FindAllTagged(AllStaticMemberVariable.Tag.UI_MOTION_TEXT).ToArray())
        {
            text.Destroy();
        }
    }

    private void Show(string text, MotionTextPlace place, DoColor color = DoColor.White, int fontSize = MotionTextCanvas.UsualSize, bool isRich = false)
    {
        string plain = isRich && RichText.Plain(text) is { Length: > 0 } readable ? readable : text;
        if (World.Interface.Top?.Kind == ScreenKind.Dialog)
        {
            // A dialog would hide the text, so a notice shows it.
            World.Interface.Notice(plain);
        }
        else
        {
            Canvas.Show(text, place, color, fontSize, isRich);
            CanvasLoggerManager.Instance.addHistoryItem(plain);
        }

        Shown?.Invoke(text);
    }
}
