using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>What gets lost with the map: who leaves is asked first. Mark a static one with [Listed], and it is found.</summary>
/// <param name="Threatens">Whether something would be lost now.</param>
public sealed record LeavingLoss(Func<World, bool> Threatens, string Title, string Text);
