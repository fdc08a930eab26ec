using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Places;

public static class FastTime
{
    public const float UsualSpeed = 1f, FastSpeed = 2f, WatchPanelSpeed = 3f;

    private const float ButtonSpeed = 4f;

    [Listed(Order = 60)]
    private static readonly ClockButton Button = new("fast-time",
        static world => IsOn(world) ? new("play", "Normal time")
            : world.Room is not null || Tale.At(world.ActiveScene.Name) is not null ? null
            : new("next", "Fast forward"),
        static world => SetSpeed(world, IsOn(world) ? UsualSpeed : ButtonSpeed));

    private static int MostPlayers => AllStaticMemberVariable.AISettings.BLOCK_FAST_IN_ROOMS_BIGGER_THAN();

    public static bool IsOn(World world) => world.Time.Scale > UsualSpeed;

    internal static bool IsCrowded(World world) => world.Room is { } room && room.Players.Count > MostPlayers;

    /// <summary>Why time can't run faster; null if it can.</summary>
    internal static string? WhyNot(World world) =>
        IsCrowded(world) ? $"Not working in games with more than {MostPlayers} players"
        : world.Get<HouseRules>().WhyNot(Customs.Shortcuts);

    public static bool Hinders(World world)
    {
        bool hinders = world.Room is not null && IsOn(world);
        if (hinders)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("Set the time back to normal first");
        }

        return hinders;
    }

    public static void SetSpeed(World world, float pace)
    {
        if (world.Room is null)
        {
            world.Time.Scale = pace;
        }
        else if (pace > UsualSpeed && WhyNot(world) is { } refusal)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(refusal);
        }
        else if (!world.Do(new RunTime(pace)))
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("Wait a moment before you do that again");
        }
    }

    internal static string News(World world) => IsOn(world) ? "Time runs faster now, for everybody here"
        : IsCrowded(world) ? $"Time runs as usual again: more than {MostPlayers} players are here"
        : "Time runs as usual again";

    [MenuAction("UTIL_LVL12", "V1", Custom = Customs.Shortcuts)]
    private static void SpeedUp() => SetSpeed(GameState.World, FastSpeed);

    [MenuAction("UTIL_LVL12", "V2")]
    private static void SlowDown() => SetSpeed(GameState.World, UsualSpeed);
}
