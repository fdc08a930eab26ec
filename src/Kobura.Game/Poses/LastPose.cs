using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>The player's last pose. It can be restored after an accidental step or key press, even after a restart of the game.</summary>
public sealed class LastPose : WorldSystem
{
    private const string Folder = "last-pose";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    private readonly Draft<string> _draft = new(Folder + "/pose", static text => text);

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

    public void Draft(KeptPose pose) => _draft.Value = Records.ToJson(pose);

    protected override void OnAdded() => Pose = Records.TryFromJson<KeptPose>(_draft.Value);
}
