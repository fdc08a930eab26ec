using Kobura.Game.Customization.Motions;

namespace Kobura.Game.Customization.People;

/// <summary>Of a tail.</summary>
internal sealed class TailSway() : Sway(new Spring(Pull: 70f, Damping: 7f), push: 0.9f, missed: 0.7f, most: 0.5f, wag: 0.13f);
