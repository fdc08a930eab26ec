/*
 * Takes short texts from the game and decides whether and where they appear. The public methods
 * differ in place, colour and filtering, and the flat ones end in the private Show. That sends a
 * text to the canvas and the history, or to a notice while a dialog is on top. Texts in the world
 * are separate objects, found again by their tag.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Short texts that float over the game for a few seconds. Methods with a SILENT_MODE show nothing if it is true, and otherwise drop texts that come
/// too fast.
/// </summary>
[PartOf(Home.Game)]
public sealed partial class MotionTextManager : Manager<MotionTextManager>
{
    /// <summary>
    /// Shared by the methods with a SILENT_MODE. Each passes its own name as the kind, so a flood
    /// of one kind doesn't use up the allowance of another.
    /// </summary>
    private readonly FloodLimit _flood = new();
    private MotionTextCanvas? _canvas;

    /// <summary>Save games and other players know the colours by name.</summary>
    public enum DoColor
    {
        /// <summary>
        /// The order counts: getMotionTextColor accepts names only up to Black, so a colour added
        /// after it is read as Blue. Its comparison with ToString also turns away numbers, such as
        /// "3", which TryParse alone would take for Orange.
        /// </summary>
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

    /// <summary>
    /// Raised with the text as it was given, tags included, and also when the text went to a
    /// notice.
    /// </summary>
    public event Action<string>? Shown;

    /// <summary>
    /// Created by the first text that needs it. Clearing uses the field instead, so that it doesn't
    /// create a canvas only to empty it.
    /// </summary>
    private MotionTextCanvas Canvas => _canvas ??= Object.Add<MotionTextCanvas>();

    /// <summary>Blue for White, Lila and unknown names.</summary>
    public static DoColor getMotionTextColor(string COLOR) =>
        Enum.TryParse<DoColor>(COLOR, out var color) && color <= DoColor.Black && color.ToString() == COLOR ? color : DoColor.Blue;

    public void instentiateTextWithMotion2D(string DYNAMIC_TEXT) => Show(DYNAMIC_TEXT, MotionTextPlace.Center);

    public void instentiateTextWithMotion2D(string DYNAMIC_TEXT, DoColor doColor, bool SILENT_MODE, int fontSize)
    {
        // The flood limit must be asked last, because TryAdd records the text when it accepts it.
        // Muted and silent texts would otherwise count towards the limit.
        if (!Doors.All<MutedText>().Any(m => m.IsMuted(DYNAMIC_TEXT)) && !SILENT_MODE && _flood.TryAdd(World, "instentiateTextWithMotion2D"))
        {
            Show(DYNAMIC_TEXT, MotionTextPlace.Center, doColor, fontSize);
        }
    }

    /// <param name="richEditor">Whether tags of <see cref="RichText"/> work.</param>
    public void instentiateTextWithMotion2DPro(string DYNAMIC_TEXT, DoColor doColor, bool SILENT_MODE, bool richEditor)
    {
        if (!Doors.All<MutedText>().Any(m => m.IsMuted(DYNAMIC_TEXT)) && !SILENT_MODE && _flood.TryAdd(World, "instentiateTextWithMotion2DPro"))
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
        if (!SILENT_MODE && _flood.TryAdd(World, "instentiateTextWithMotion2DupperCenterFast"))
        {
            Show(DYNAMIC_TEXT, MotionTextPlace.UpperCenter, doColor, fontSize);
        }
    }

    public void instentiateTextWithMotion2DButtomLeft(string DYNAMIC_TEXT, DoColor doColor = DoColor.White) =>
        Show(DYNAMIC_TEXT, MotionTextPlace.BottomLeft, doColor);

    public void destroyAllMotionTexts()
    {
        _canvas?.Clear();
        // Texts in the world aren't on the canvas, so they are found by tag. The array is a copy,
        // so the loop doesn't depend on a search whose results Destroy changes.
        foreach (var text in World.FindAllTagged(AllStaticMemberVariable.Tag.UI_MOTION_TEXT).ToArray())
        {
            text.Destroy();
        }
    }

    private void Show(string text, MotionTextPlace place, DoColor color = DoColor.White, int fontSize = MotionTextCanvas.UsualSizePoints, bool isRich = false)
    {
        // Notices and history get the text without its tags. If nothing readable is left, they get
        // it as given.
        string plain = isRich && RichText.Plain(text) is { Length: > 0 } readable ? readable : text;
        if (World.Interface.Top?.Kind == ScreenKind.Dialog)
        {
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
