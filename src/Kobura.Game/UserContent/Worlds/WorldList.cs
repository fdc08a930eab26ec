/*
 * Builds the page on which players browse online worlds, as one configured CreationsPage. The
 * caller decides what a world is used for: apply gets the listing together with the parsed record.
 * A null present makes a list without uploads, which then takes no pictures either. A before
 * callback can hold back a use, since it receives the action that continues it; without one the
 * use goes on at once.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent.Worlds;

internal static class WorldList
{
    /// <param name="present">Returns the world to upload; null for a list without uploads.</param>
    public static CreationsPage Make(SideMenu owner, string use, Action<ListedCreation, WorldRecord> apply, Func<byte[]?>? present = null,
        Action<ListedCreation, Action>? before = null) =>
        new(owner, BuiltWorld.CreationKind, "map", "Name of this world", use)
        {
            Present = present,
            Stored = (_, _) => owner.World.First<BuildingGround>()?.NoteNamed(),
            BeforeUse = before ?? (static (_, use) => use()),
            TakePicture = present is null ? null : done => ViewPicture.Take(owner.World, done),
            Apply = (listed, data) =>
            {
                var world = WorldRecord.Read(Encoding.UTF8.GetString(data));
                if (world is not null)
                {
                    apply(listed, world);
                }

                // False means that the downloaded bytes held no readable world, and then apply
                // hasn't run.
                return world is not null;
            },
            IsShared = true,
            HasWidePictures = true,
            HasViews = true,
            IsLasting = true,
            ReadyPicture = listed => WorldPortrait.Of(owner.World, listed),
            EmptyText = "Worlds that you keep online can be shown to others. They weigh 300 or more then.",
            Details = static listed => (listed.Facets.Contains("time=night") ? "<icon=moon> " : "") + TranslationManager.Instance.Translate($"Weighs {listed.Weight}"),
            Facets = static () =>
            [
                ("time", "Day and night", [("day", "By day"), ("night", "By night")]),
                ("size", "Any size", [("small", "Small"), ("middle", "Middle"), ("large", "Large")]),
            ],
        };
}
