namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>Names under which the managers of a scene are found.</summary>
    public static partial class CANVAS
    {
        public const string SPAWNING_POINT = "SPAWNING_POINT";
        public const string WaypointsManager = "WaypointsManager";
    }
}
