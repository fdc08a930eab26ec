using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Poses;

namespace Kobura.Game.UserContent.Casts;

/// <summary>A group of students in the poses in which the player saved them. Saved files contain the names of the fields.</summary>
public sealed class CastRecord
{
    public const int MostStudents = 15;

    private const float ViewerDistanceMetres = 4f;

    /// <summary>Number of the world in which the students stood; -1 for none.</summary>
    public long MAP_ID = -1;

    public List<Girl> jsonJSONSaveNPCs = [];

    public bool IsWhole() =>
        jsonJSONSaveNPCs is { Count: > 0 and <= MostStudents } girls
            && girls.TrueForAll(static g => g is { key: not null, customAnimeKey: not null }
                && g.pose?.IsWhole != false && float.IsFinite(g.pos.Sum + g.rot.Sum + g.scale.Sum));

    public void MoveInFrontOf(Vector3 eye, Vector3 view)
    {
        var middle = new Vector3(jsonJSONSaveNPCs.Average(static g => g.pos.x), jsonJSONSaveNPCs.Min(static g => g.pos.y), jsonJSONSaveNPCs.Average(static g => g.pos.z));
        var look = jsonJSONSaveNPCs.Aggregate(Vector3.Zero, static (sum, g) => sum + Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, g.rot.y, 0f)));
        float turn = Yaw(-view) - Yaw(look);
        var place = eye + (Vector3.Normalize(view with { Y = 0f }) * ViewerDistanceMetres);
        foreach (var girl in jsonJSONSaveNPCs)
        {
            var at = place + Vector3.Transform(new Vector3(girl.pos.x, girl.pos.y, girl.pos.z) - middle, Angles.ToRotation(0f, turn, 0f));
            (girl.pos, girl.rot.y) = (new(at.X, at.Y, at.Z), girl.rot.y + turn);
        }

        static float Yaw(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
    }

    public sealed class Girl
    {
        public string key = "";

        public Triple scale = new(1f, 1f, 1f), pos, rot;

        /// <summary>Number of the pose in the online library; 0 for a pose that isn't there, -1 for a movement.</summary>
        public long customPoseID = -1;

        /// <summary>The movement that the student repeats; empty for a pose.</summary>
        public string customAnimeKey = "";

        /// <summary>The pose itself, so that no server is needed; null for a movement.</summary>
        public KeptPose? pose;
    }

    /// <summary>Three numbers: metres, degrees or parts of the usual size.</summary>
    public struct Triple(float x, float y, float z)
    {
        public float x = x, y = y, z = z;

        internal readonly float Sum => MathF.Abs(x) + MathF.Abs(y) + MathF.Abs(z);
    }
}
