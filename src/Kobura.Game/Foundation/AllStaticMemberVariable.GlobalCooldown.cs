using System.Globalization;
using Kobura.Game.Interface;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Pauses between repeated actions of the player; they run on the world's clock.</summary>
    [GameStateHolder]
    public static class GlobalCooldown
    {
        private static readonly Dictionary<Timer, double> Since = [];

        static GlobalCooldown() => GameState.SetStartValues(typeof(GlobalCooldown));

        public enum Timer
        {
            dragonCarEtc = 0,
            manaulPoll = 1,
            dice = 2,
            mapCooldown = 3,
            mapCooldownHost = 4,
            throwShoe = 7,
        }

        /// <summary>Starts the pause: call it when the action is carried out.</summary>
        public static void setTimeOutFor(Timer timer) => Since[timer] = GameState.World.Time.RealNow;

        public static double getDTime(Timer timer)
        {
            int players = GameState.World.FindAllTagged(Tag.PLAYER).Count;
            return timer switch
            {
                Timer.manaulPoll => 1,
                Timer.mapCooldown => (AISettings.COOLDOWN_LIMIT_MULTIPLAYER() * players) + 15,
                Timer.mapCooldownHost => (players * 2) + 1,
                Timer.throwShoe => 4,
                _ => 5,
            };
        }

        /// <summary>True, with a text for the player, while the pause lasts.</summary>
        public static bool isCooldownActive(Timer timer)
        {
            double length = getDTime(timer);
            bool active = GameState.World.Time.RealNow - Since.GetValueOrDefault(timer) <= length;
            if (active)
            {
                MotionTextManager.Instance.instentiateTextWithMotion2DupperCenterFast(
                    $"Only every {length.ToString(CultureInfo.InvariantCulture)} seconds", MotionTextManager.DoColor.Blue, false, 40);
            }

            return active;
        }

        /// <summary>The same for sharing a map with the room, which only its first host may do.</summary>
        public static bool isCooldownActiveForMapSharing()
        {
            if (MP_CLASS.ORIGINAL_HOST == MP_PLAYERS_USER_NAME)
            {
                return isCooldownActive(Timer.mapCooldownHost);
            }

            MotionTextManager.Instance.instentiateTextWithMotion2D("Only whoever opened the room can do this");
            return true;
        }

        private static void StartValues() => Since.Clear();
    }
}
