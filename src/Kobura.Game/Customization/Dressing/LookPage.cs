using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Dressing;

/// <summary>A further page of the wardrobe menu. Mark a static field with [Listed].</summary>
/// <param name="View">The camera's view of the avatar on this page.</param>
internal sealed record LookPage(string Title, string View, Func<bool> IsThere, Func<SideMenu, Column> Make);
