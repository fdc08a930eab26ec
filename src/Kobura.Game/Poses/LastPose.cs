using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>The pose that the player has let go last: one step or a wrong button ends one that took long to shape. It outlasts the game.</summary>
public sealed class LastPose : WorldSystem
{
    private const string Folder = "last-pose", Name = "pose";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    private readonly SaveSlots<KeptPose> _kept = new(Folder);
    private string _drafted = "";

    public KeptPose? Pose { get; private set; }

    public void Note(KeptPose pose)
    {
        if (Pose is null)
        {
            World.Interface.Notice("\"Undo\" in the pose editor brings your last pose back");
        }

        Pose = pose;
        Draft(pose);
    }

    /// <summary>Writes down one that the player still shapes: after a power cut, it is the last one.</summary>
    public void Draft(KeptPose pose)
    {
        string text = Records.ToJson(pose);
        if (text != _drafted)
        {
            _drafted = text;
            _kept.Keep(Name, pose);
        }
    }

    protected override void OnAdded() => Pose = _kept.Load(Name);
}
