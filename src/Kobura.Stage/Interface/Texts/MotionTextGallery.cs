/*
 * Shows sample texts in all five places of MotionTextManager as soon as it starts, while the
 * screen itself builds only an empty widget.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

[Screen("motion-texts")]
public sealed class MotionTextGallery : Screen
{
    public override ScreenKind Kind => ScreenKind.Hud;

    protected override Widget Build() => new();

    protected override void OnStart()
    {
        var texts = MotionTextManager.Instance;
        texts.instentiateTextWithMotion2DupperLeft("Game was saved");
        texts.instentiateTextWithMotion2DupperLeft("The bell has rung for the second lesson of the day", MotionTextManager.DoColor.Yellow);
        texts.instentiateTextWithMotion2DupperRight("Mika is here", MotionTextManager.DoColor.Green);
        texts.instentiateTextWithMotion2DupperCenterFast("Only every 5 seconds", MotionTextManager.DoColor.Blue, false, 40);
        texts.instentiateTextWithMotion2DButtomLeft("Loyalty +3", MotionTextManager.DoColor.Lila);
        // The center keeps 3 texts, so the older of these six make way for the newer ones. The
        // flood limit can refuse some before that.
        foreach (var color in Enum.GetValues<MotionTextManager.DoColor>().Take(6))
        {
            texts.instentiateTextWithMotion2D($"You can't do this: {color}", color, false, 40);
        }
    }
}
