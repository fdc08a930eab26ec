using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

/// <param name="Name">Name of the shop's <see cref="Place"/> without "Place_".</param>
/// <param name="Inside">The origin is the middle of the front; forward goes to the street.</param>
/// <param name="Sign">About 0.8 m wide around the origin.</param>
internal sealed record ShopKind(string Name, string Board, Color Wall, Color Accent, Color Roof, Prop Inside, Prop Sign);
