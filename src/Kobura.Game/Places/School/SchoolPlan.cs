namespace Kobura.Game.Places.School;

/// <summary>
/// The main building's measures in metres. Rooms lie on the south side, the corridor runs along the north side, and a stair well closes each end.
/// </summary>
internal static class SchoolPlan
{
    public const int Floors = 3;
    public const float Storey = 3.3f;
    public const float RoofLevel = Floors * Storey;

    public const float East = 28f;
    public const float South = 38f;
    public const float CorridorSouth = 46f;
    public const float North = 49.4f;

    public const float StairWellX = 23.5f;

    public const float MiddleRoomHalfWidth = 7f;

    public const float RoomWidth = (StairWellX - MiddleRoomHalfWidth) / 2f;
    public const float RoomDepth = CorridorSouth - South;

    public const float FlightNorth = 45f;
    public const float FlightSouth = 41.4f;
}
