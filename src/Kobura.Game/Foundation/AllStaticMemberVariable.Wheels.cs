using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{

    /// <summary>The slots of the wheel of fortune, as the server sent them.</summary>
    public static List<Wheel> wheels = [];

    public static int wheelsUnlocked() => wheels.Count(static w => w.Val);

    public static bool isWheelUnlocked(int pos) => wheels.Exists(w => w.Pos == pos && w.Val);

    public static void updateWheel(int pos)
    {
        foreach (var wheel in wheels.Where(w => w.Pos == pos))
        {
            wheel.Val = true;
        }
    }

    public static bool HAS_ACCOMPLISHED_MISSION(string id) => ACCOMPLISHED_MISSIONS?.Contains(id) == true;

    /// <summary>A slot of the wheel: its number from 1, whether it was won, and the feature that it then unlocks.</summary>
    public sealed class Wheel(int pos, bool val)
    {
        public int Pos { get; } = pos;

        public bool Val { get; set; } = val;

        public string Alias => (Val, Pos) switch
        {
            (true, 24) => "LASER_COLOR",
            (true, 27) => "EXTRA_BULLET_AF",
            _ => "NONE",
        };
    }
}
