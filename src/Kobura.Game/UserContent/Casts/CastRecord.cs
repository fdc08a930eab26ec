using Kobura.Game.Poses;

namespace Kobura.Game.UserContent.Casts;

/// <summary>Girls as they stood when the player kept them. Its fields have the names under which casts are kept and sent.</summary>
public sealed class CastRecord
{
    /// <summary>More would fill a stage.</summary>
    public const int Most = 15;

    /// <summary>Always 0; it keeps its place in the order of the fields.</summary>
    public int PRICE;

    /// <summary>Number of the world in which they stood; -1 for none.</summary>
    public long MAP_ID = -1;

    public List<Girl> jsonJSONSaveNPCs = [];

    /// <summary>Whether a record that somebody else wrote can be followed.</summary>
    public bool IsWhole() =>
        jsonJSONSaveNPCs is { Count: <= Most } girls && girls.TrueForAll(static g => g is { key: not null, customAnimeKey: not null } && g.pose?.IsWhole != false && float.IsFinite(g.pos.Sum + g.rot.Sum + g.scale.Sum));

    /// <summary>One of them.</summary>
    public sealed class Girl
    {
        public string name = "", resourcePath = "";
        public int price;

        /// <summary>Her key in the list of girls.</summary>
        public string key = "";

        public Triple scale = new(1f, 1f, 1f), pos, rot;

        /// <summary>Number of her pose in the online library, 0 for one that isn't there; -1 for who moves.</summary>
        public long customPoseID = -1;

        /// <summary>The movement that she makes again and again.</summary>
        public string customAnimeKey = "";

        /// <summary>The pose itself, so that it needs no server.</summary>
        public KeptPose? pose;
    }

    /// <summary>Metres, degrees or parts of the usual size.</summary>
    public struct Triple(float x, float y, float z)
    {
        public float x = x, y = y, z = z;

        internal readonly float Sum => MathF.Abs(x) + MathF.Abs(y) + MathF.Abs(z);
    }
}
