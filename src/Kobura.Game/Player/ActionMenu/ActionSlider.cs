namespace Kobura.Game.Player;

/// <summary>Makes an entry of the action menu's list a value to set instead of something to choose.</summary>
public sealed record ActionSlider(float Least, float Most, Func<float> Get, Action<float> Set);
