namespace Kobura.Game.Start;

/// <summary>The number of new things behind a button of the start menu. Mark a static field with [Listed].</summary>
public sealed record DoorCount(string Screen, Func<int> Count);
