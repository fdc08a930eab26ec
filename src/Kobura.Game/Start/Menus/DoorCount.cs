namespace Kobura.Game.Start;

/// <summary>How much waits behind a door of the start menu; it shows beside the door's name. Mark a static one with [Listed].</summary>
/// <param name="Screen">Name of the door's screen.</param>
public sealed record DoorCount(string Screen, Func<int> Count);
