/*
 * Creates a text above a Transform as its own world object, which reports to the history and Shown
 * like the flat texts but passes no flood limit.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class MotionTextManager
{
    public void instentiateTextWithMotion3d(string DYNAMIC_TEXT, Transform curTransform, int textSize, DoColor doColor, bool doRandom)
    {
        // In metres: up to 0.3 to either side and up to 0.12 upwards.
        var aside = doRandom ? new Vector3(World.Random.NextSingle() - 0.5f, World.Random.NextSingle() * 0.2f, 0f) * 0.6f : Vector3.Zero;
        var text = World.Create("MovingText3d");
        text.Tag = AllStaticMemberVariable.Tag.UI_MOTION_TEXT;
        text.Add<RisingText>(t => (t.Target, t.OffsetMetres, t.Text, t.SizePoints, t.Color) = (curTransform, aside, DYNAMIC_TEXT, textSize, doColor));
        CanvasLoggerManager.Instance.addHistoryItem(DYNAMIC_TEXT);
        Shown?.Invoke(DYNAMIC_TEXT);
    }
}
