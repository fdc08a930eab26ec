using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;

namespace Kobura.Game.Places;

/// <summary>Lets time in the game run faster: from the action menu, and for who plays alone by a button beside the clock.</summary>
[PartOf(Home.Map)]
public sealed class FastTime : Component
{
    private const float Fast = 2f;
    private const float VeryFast = 4f;

    public static bool IsOn(World world) => world.Time.Scale > 1f;

    /// <summary>Lets time run faster or as usual; not where many play together.</summary>
    public static void Run(World world, bool isFast)
    {
        if (isFast)
        {
            SpeedUp();
        }
        else
        {
            AllStaticMemberVariable.normalizeTime();
        }
    }

    private Button _button = null!;

    private bool IsFast => World.Time.Scale > 1f;

    protected override void OnStart()
    {
        _button = new Button("", () => World.Time.Scale = IsFast ? 1f : VeryFast, Roles.Button, "next") { Name = "fast-time", Width = 50f, Padding = 8f, Visible = false };
        World.Interface.Screen<MapHud>()?.Corner.Children.Insert(0, _button);
    }

    protected override void OnFrame(float seconds)
    {
        _button.Visible = World.Room is null && Tale.At(World.ActiveScene.Name) is null;
        _button.Tip = IsFast ? "Let time run as usual" : "Let time run four times as fast";
        _button.Icon = IsFast ? "play" : "next";
    }

    [MenuAction("UTIL_LVL12", "V1", OutsideParties = true)]
    private static void SpeedUp()
    {
        var world = GameState.World;
        if (GameState.World.Room is not null)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("In rooms time runs as usual, for everybody");
        }
        else
        {
            world.Time.Scale = Fast;
        }
    }

    [MenuAction("UTIL_LVL12", "V2")]
    private static void SlowDown() => AllStaticMemberVariable.normalizeTime();
}
