using Kobura.Engine;
using Kobura.Protocol.Creations;

namespace Kobura.Game.UserContent;

/// <param name="Act">Called with the chosen creation, and with the row of buttons to disable until the server answers.</param>
public sealed record CreationAction(string Name, string Icon, string Tip, Func<ListedCreation, bool> IsFor, Action<ListedCreation, Widget> Act);
