using Kobura.Engine;
using Kobura.Protocol.Creations;

namespace Kobura.Game.UserContent;

/// <summary>A button below a list of creations.</summary>
/// <param name="IsFor">Whether it does anything with that one.</param>
/// <param name="Act">Told the chosen one and what has to wait for an answer.</param>
public sealed record CreationAction(string Name, string Icon, string Tip, Func<ListedCreation, bool> IsFor, Action<ListedCreation, Widget> Act);
