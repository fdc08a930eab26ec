namespace Kobura.Game.Start;

/// <summary>Counts the new things behind a button of the start menu, which shows the number. Mark a static field with [Listed].</summary>
/// <param name="Screen">Name of the button's screen.</param>
public sealed record DoorCount(string Screen, Func<int> Count);
