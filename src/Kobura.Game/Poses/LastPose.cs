using Kobura.Engine;

namespace Kobura.Game.Poses;

/// <summary>The pose that the player has let go last: one step or a wrong button ends one that took long to shape. It is there until the game ends.</summary>
public sealed class LastPose : WorldSystem
{
    public KeptPose? Pose { get; private set; }

    public void Note(KeptPose pose)
    {
        if (Pose is null)
        {
            World.Interface.Notice("\"Undo\" in the pose editor brings your last pose back");
        }

        Pose = pose;
    }
}
