using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Dressing;

/// <summary>A further page of the menu "Looks". A static field marked with [Listed] adds it.</summary>
/// <param name="View">The camera's view of the avatar on this page.</param>
internal sealed record LookPage(string Title, string View, Func<bool> IsThere, Func<SideMenu, Column> Make);
