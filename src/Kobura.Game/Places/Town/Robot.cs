/*
 * Provides the robot as a prop with a prompt to scan it. Build draws the model into a scene object
 * and sets its tag; the same tag is given to the Scan prompt, which ties the two together. Draw
 * works in the robot's own space, standing on Y = 0 with its face towards +Z.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

public static class Robot
{
    private const string Tag = "Robot";
    private static readonly Prop Prop = new(Draw);

    [Listed]
    private static readonly Prompt Scan = new(Tag, static (_, _) => "Scan", static (reader, robot) =>
    {
        // A scan changes nothing on the robot: it counts a statistic, plays a sound where the
        // robot stands and shows a fixed text, so battery and mood are the same at each scan.
        QuessaStatistics.Instance.postStat(DoStats.ROBOT_SCAN);
        AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", robot.Transform.Position);
        MotionTextManager.Instance.instentiateTextWithMotion2D("Tin friend, built with love, battery at 3 percent, mood: delighted");
    })
    {
        RangeMetres = 2.5f,
        MiddleHeightMetres = 0.8f,
        CostBonus = 0.4f,
    };

    [Template("props/robot")]
    public static void Build(SceneObject it)
    {
        Prop.Build(it);
        it.Tag = Tag;
    }

    private static void Draw(Model m)
    {
        // Side mirrors feet, legs, arms, hands and eyes by changing only the sign of X.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.Navy, side * 0.13f, 0f, 0.03f, 0.18f, 0.09f, 0.28f, 0.03f);
            m.Rod(Palette.Metal, new Vector3(side * 0.13f, 0.08f, 0f), new Vector3(side * 0.13f, 0.34f, 0f), 0.05f, 10);
            m.Rod(Palette.Metal, new Vector3(side * 0.24f, 0.74f, 0f), new Vector3(side * 0.36f, 0.48f, 0.08f), 0.04f, 10);
            m.Post(Palette.Coral, side * 0.37f, 0.4f, 0.09f, 0.09f, 0.1f, 0.1f, 0.03f);
            m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(side * 0.08f, 1.03f, 0.155f), 0.07f, 0.07f, 0.02f);
        }

        m.Post(Palette.Teal, 0f, 0.32f, 0f, 0.46f, 0.5f, 0.3f, 0.05f);
        m.Post(Palette.Cream, 0f, 0.45f, 0.15f, 0.26f, 0.2f, 0.02f, 0.01f);
        m.Post(Palette.Coral, -0.06f, 0.52f, 0.165f, 0.05f, 0.05f, 0.02f);
        m.Post(Palette.Mustard, 0.06f, 0.52f, 0.165f, 0.05f, 0.05f, 0.02f);
        m.Rod(Palette.Metal, new Vector3(0f, 0.8f, 0f), new Vector3(0f, 0.9f, 0f), 0.06f, 10);
        // The head's front is at Z 0.15; eyes and mouth reach past it, or they would vanish
        // inside.
        m.Post(Palette.Metal, 0f, 0.88f, 0f, 0.38f, 0.3f, 0.3f, 0.05f);
        m.Post(Palette.Navy, 0f, 0.93f, 0.15f, 0.16f, 0.025f, 0.02f);
        m.Rod(Palette.Metal, new Vector3(0f, 1.18f, 0f), new Vector3(0f, 1.32f, 0f), 0.012f, 6);
        m.Post(Palette.Red, 0f, 1.3f, 0f, 0.06f, 0.06f, 0.06f, 0.025f);
        m.SolidPost(Vector3.Zero, 0.6f, 1.2f, 0.4f);
    }
}
