using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;

namespace Kobura.Game.Places;

/// <summary>Lets time in the game run faster: from the action menu, and for who plays alone by a button beside the clock.</summary>
public static class FastTime
{
    private const float Fast = 2f;
    private const float VeryFast = 4f;

    [Listed(Order = 60)]
    private static readonly ClockButton Button = new("fast-time",
        static world => world.Room is not null || Tale.At(world.ActiveScene.Name) is not null ? null
            : IsOn(world) ? new("play", "Normal time") : new("next", "Fast forward"),
        static world => world.Time.Scale = IsOn(world) ? 1f : VeryFast);

    public static bool IsOn(World world) => world.Time.Scale > 1f;

    /// <summary>Whether time still runs faster than the room's, and who wants to do something there has to set it back first. A text says so.</summary>
    public static bool Hinders(World world)
    {
        bool hinders = world.Room is not null && IsOn(world);
        if (hinders)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("Set the time back to normal first");
        }

        return hinders;
    }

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

    [MenuAction("UTIL_LVL12", "V1", Custom = Customs.Shortcuts)]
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
