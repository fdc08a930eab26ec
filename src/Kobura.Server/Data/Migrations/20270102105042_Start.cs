/*
 * Builds the server's whole schema: players, clans, card games, chat, contests, shared creations
 * and story content, followed by the indexes over them. Up creates a table before the tables that
 * refer to it, so Clans and Players precede their dependents, and Creations and Reports precede
 * theirs. Foreign keys to Players.Id cascade on delete, except in matches, trades and a device's
 * home player, where the reference becomes null and the row stays. Columns name no store type, so
 * the SQLite or PostgreSQL provider picks one from the CLR type. Down drops the tables with
 * dependents first.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Start : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Stands early because ClanMembers refers to it. The Id carries one annotation for each
        // database, and a provider reads just its own: SQLite numbers rows without reusing an old
        // id, PostgreSQL uses an identity column. That identity is "by default", so an insert may
        // bring its own Id, but the sequence doesn't move along with it and can later hand out the
        // same number.
        migrationBuilder.CreateTable(
            name: "Clans",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false),
                NameKey = table.Column<string>(nullable: false),
                ShortName = table.Column<string>(nullable: false),
                Flag = table.Column<int>(nullable: false),
                Founded = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Clans", x => x.Id);
            });

        // Holds pairs of outfits by their text keys, with no foreign key to another table.
        // PostgreSQL enforces the length of 100, while SQLite stores longer text without
        // complaint.
        migrationBuilder.CreateTable(
            name: "LinkedOutfit",
            columns: table => new
            {
                Outfit = table.Column<string>(maxLength: 100, nullable: false),
                Other = table.Column<string>(maxLength: 100, nullable: false)
            },
            constraints: table =>
            {
                // The order within a pair counts: ("a", "b") and ("b", "a") are two different
                // rows, so a link that should work both ways needs both rows or a query that looks
                // at both columns. Repeating a pair in the same order fails.
                table.PrimaryKey("PK_LinkedOutfit", x => new { x.Outfit, x.Other });
            });

        // The Id has no generation annotation, unlike most ids here, so on PostgreSQL an insert
        // has to supply it. Outfit is plain text without a constraint or index, so several photos
        // can name the same outfit, and searching by it scans the table.
        migrationBuilder.CreateTable(
            name: "OutfitPhoto",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false),
                Outfit = table.Column<string>(nullable: false),
                Picture = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OutfitPhoto", x => x.Id);
            });

        // The root of nearly the whole schema, so it must exist before the tables whose foreign
        // keys name its Id. No column has a database default: an insert written by hand must give
        // a value for each required one, even for counters that start at zero. EmailCode and
        // PasswordHash are the two that may be null, so a player row can exist without either.
        // Besides Id, NameKey is the column the database keeps unique.
        migrationBuilder.CreateTable(
            name: "Players",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false),
                NameKey = table.Column<string>(nullable: false),
                NameRead = table.Column<string>(nullable: false),
                Gender = table.Column<string>(nullable: false),
                Email = table.Column<string>(nullable: false),
                EmailConfirmed = table.Column<bool>(nullable: false),
                NewEmail = table.Column<string>(nullable: false),
                EmailCode = table.Column<string>(nullable: true),
                PasswordHash = table.Column<string>(nullable: true),
                Role = table.Column<string>(nullable: false),
                Verified = table.Column<bool>(nullable: false),
                Loyalty = table.Column<int>(nullable: false),
                LoyaltyTotal = table.Column<int>(nullable: false),
                Strikes = table.Column<int>(nullable: false),
                NextClaim = table.Column<DateTime>(nullable: false),
                Points = table.Column<int>(nullable: false),
                Spins = table.Column<int>(nullable: false),
                Gold = table.Column<int>(nullable: false),
                Gems = table.Column<int>(nullable: false),
                DrawnSlot = table.Column<int>(nullable: false),
                Untold = table.Column<string>(nullable: false),
                SelectedRune = table.Column<int>(nullable: false),
                NameColors = table.Column<string>(nullable: false),
                Status = table.Column<string>(nullable: false),
                Pedestal = table.Column<int>(nullable: false),
                AboutMe = table.Column<string>(nullable: false),
                BagVersion = table.Column<int>(nullable: false),
                HidesRoom = table.Column<bool>(nullable: false),
                ShowsPlay = table.Column<bool>(nullable: false),
                OnlyFriendsWrite = table.Column<bool>(nullable: false),
                ChatBanEnds = table.Column<DateTime>(nullable: false),
                BanEnds = table.Column<DateTime>(nullable: false),
                BannedFromBuilding = table.Column<bool>(nullable: false),
                Created = table.Column<DateTime>(nullable: false),
                LastDay = table.Column<int>(nullable: false),
                DaysPlayed = table.Column<int>(nullable: false),
                PlayStreak = table.Column<int>(nullable: false),
                PlayStreakRecord = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Players", x => x.Id);
            });

        // Set has an index but no foreign key, so the database accepts a number that matches no
        // ShowcaseSet row, and deleting a set leaves the rows that carried its number. Code that
        // removes a set has to remove those rows itself.
        migrationBuilder.CreateTable(
            name: "ShowcasePerson",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Set = table.Column<int>(nullable: false),
                Person = table.Column<int>(nullable: false),
                Outfit = table.Column<int>(nullable: false),
                Idle = table.Column<int>(nullable: false),
                X = table.Column<float>(nullable: false),
                Y = table.Column<float>(nullable: false),
                Z = table.Column<float>(nullable: false),
                TurnX = table.Column<float>(nullable: false),
                TurnY = table.Column<float>(nullable: false),
                TurnZ = table.Column<float>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ShowcasePerson", x => x.Id);
            });

        // No foreign key points here and none leaves, so this table can be created or dropped at
        // any point in the order. Name isn't unique, which makes the Id the one dependable way to
        // tell two sets apart.
        migrationBuilder.CreateTable(
            name: "ShowcaseSet",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ShowcaseSet", x => x.Id);
            });

        // Key is unique over the whole table, whatever Day, Kind or IsGone say. A row marked
        // IsGone still occupies its Key, so bringing an objective back means updating that row,
        // because inserting the same Key again fails. Record is the one column that may be null.
        migrationBuilder.CreateTable(
            name: "StoryObjective",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Key = table.Column<string>(nullable: false),
                Day = table.Column<int>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Record = table.Column<string>(nullable: true),
                IsGone = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_StoryObjective", x => x.Id);
            });

        // Each outfit is its own row with a generated Id. Person and Position together are indexed
        // but not unique, so one person can have several outfits at the same position, and a
        // reader has to expect more than one row for a pair.
        migrationBuilder.CreateTable(
            name: "StoryOutfit",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Person = table.Column<int>(nullable: false),
                Position = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Pose = table.Column<int>(nullable: false),
                Look = table.Column<string>(nullable: false),
                Picture = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_StoryOutfit", x => x.Id);
            });

        // Keeps one position per person. Nothing stops two persons from having the same Position,
        // so swapping two of them needs no intermediate value.
        migrationBuilder.CreateTable(
            name: "StoryPlace",
            columns: table => new
            {
                Person = table.Column<int>(nullable: false),
                Position = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                // Person is the key itself and isn't generated, so the caller supplies the number.
                // A second insert for the same person fails, and moving somebody means updating
                // the row.
                table.PrimaryKey("PK_StoryPlace", x => x.Person);
            });

        // Person is text here, although StoryOutfit and StoryPlace hold it as a number, so joining
        // them needs a conversion or a mapping. The schema doesn't limit IsActive to one row per
        // person; code that expects a single active row has to switch the old one off in the same
        // save.
        migrationBuilder.CreateTable(
            name: "StoryWardrobe",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Person = table.Column<string>(nullable: false),
                IsActive = table.Column<bool>(nullable: false),
                Outfit = table.Column<int>(nullable: false),
                Made = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_StoryWardrobe", x => x.Id);
            });

        // A row is one player's side of a relation. If player 5 blocks player 9, that is the row
        // (5, 9), and the row (9, 5), if there is one, keeps its own IsBlocked, HadAdded and
        // Since. Questions about both sides therefore have to read two rows. Called is required,
        // so rows that aren't blocked need a value as well.
        migrationBuilder.CreateTable(
            name: "Acquaintances",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                OtherId = table.Column<long>(nullable: false),
                IsBlocked = table.Column<bool>(nullable: false),
                HadAdded = table.Column<bool>(nullable: false),
                Called = table.Column<string>(nullable: false),
                Since = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // One row for each ordered pair, so a player can't be both a friend and blocked in
                // separate rows of the same side. The key starts with PlayerId, which makes
                // listing one player's own rows cheap; the opposite lookup has its own index
                // further down.
                table.PrimaryKey("PK_Acquaintances", x => new { x.PlayerId, x.OtherId });
                // Together with the key on PlayerId this removes the row when either of the two
                // players is deleted, so no side is left pointing at a missing player. SQLite and
                // PostgreSQL both accept two cascades from the same table.
                table.ForeignKey(
                    name: "FK_Acquaintances_Players_OtherId",
                    column: x => x.OtherId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Acquaintances_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // At most one row per player, and a player without a picture simply has no row, so joins
        // from Players must allow for that. Since Picture sits here rather than in Players, a
        // query on Players alone doesn't read it.
        migrationBuilder.CreateTable(
            name: "Avatars",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Picture = table.Column<string>(nullable: false),
                Version = table.Column<int>(nullable: false),
                Since = table.Column<DateTime>(nullable: false),
                Passed = table.Column<int>(nullable: false),
                Idle = table.Column<int>(nullable: false),
                Frame = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                // PlayerId is key and foreign key at once. A new picture therefore updates the
                // row; a second insert for the same player fails.
                table.PrimaryKey("PK_Avatars", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_Avatars_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Holds the latest state and no history: a later save for the same player and edition has
        // to overwrite Payload and Saved, and what was there before is gone.
        migrationBuilder.CreateTable(
            name: "Backups",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Edition = table.Column<string>(nullable: false),
                Payload = table.Column<string>(nullable: false),
                Saved = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // Editions are kept apart, so player 5 can have one backup under each Edition
                // text. The comparison is exact, and a different spelling of the edition counts as
                // another backup.
                table.PrimaryKey("PK_Backups", x => new { x.PlayerId, x.Edition });
                table.ForeignKey(
                    name: "FK_Backups_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // The existence of a row doesn't settle the matter by itself, because IsBond can be false.
        // Queries for bonds have to test the flag and not just look for the pair.
        migrationBuilder.CreateTable(
            name: "Bonds",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                OtherId = table.Column<long>(nullable: false),
                Since = table.Column<DateTime>(nullable: false),
                IsBond = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                // The pair is ordered, so (5, 9) and (9, 5) can both exist. Looking for a bond
                // between two players without knowing who comes first means checking both orders.
                table.PrimaryKey("PK_Bonds", x => new { x.PlayerId, x.OtherId });
                table.ForeignKey(
                    name: "FK_Bonds_Players_OtherId",
                    column: x => x.OtherId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Bonds_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // One card account at most per player, created apart from the player, so a missing row is
        // a normal state. StyledRead is a second form of the name that is stored, not computed by
        // the database: code that changes StyledName has to write StyledRead too, or lookups go on
        // finding the old value.
        migrationBuilder.CreateTable(
            name: "CardAccount",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                StyledName = table.Column<string>(nullable: false),
                StyledRead = table.Column<string>(nullable: false),
                Theme = table.Column<string>(nullable: false),
                Level = table.Column<int>(nullable: false),
                Experience = table.Column<int>(nullable: false),
                Bars = table.Column<string>(nullable: false),
                Created = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CardAccount", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_CardAccount_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Keeps a whole match in one row, from Created to Ended, with both hands and the moves as
        // text. Begun, Ended and FirstWon are nullable, so a match can be stored before those are
        // known. FirstWon has three states: null must not be read as false, which would count as a
        // result against the first player. Until is required from the start.
        migrationBuilder.CreateTable(
            name: "CardMatch",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Key = table.Column<string>(nullable: false),
                FirstId = table.Column<long>(nullable: true),
                SecondId = table.Column<long>(nullable: true),
                Reward = table.Column<int>(nullable: false),
                Experience = table.Column<int>(nullable: false),
                IsCovered = table.Column<bool>(nullable: false),
                Created = table.Column<DateTime>(nullable: false),
                Begun = table.Column<DateTime>(nullable: true),
                FirstBegins = table.Column<bool>(nullable: false),
                FirstHand = table.Column<string>(nullable: false),
                SecondHand = table.Column<string>(nullable: false),
                Surprises = table.Column<string>(nullable: false),
                Moves = table.Column<string>(nullable: false),
                Until = table.Column<DateTime>(nullable: false),
                Ended = table.Column<DateTime>(nullable: true),
                FirstWon = table.Column<bool>(nullable: true),
                Gift = table.Column<string>(nullable: false),
                FirstKnows = table.Column<bool>(nullable: false),
                SecondKnows = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CardMatch", x => x.Id);
                // Deleting a player empties this column and keeps the match, so the other player's
                // history survives. That works because FirstId is nullable; making it required
                // would make such a delete fail.
                table.ForeignKey(
                    name: "FK_CardMatch_Players_FirstId",
                    column: x => x.FirstId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
                // Behaves like the first player's key and independently of it, so a match can end
                // up with one of the two ids null, or both. Code that shows old matches has to
                // cope with a missing player on either side.
                table.ForeignKey(
                    name: "FK_CardMatch_Players_SecondId",
                    column: x => x.SecondId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
            });

        // Running totals against one opponent, stored as counts rather than as single games, so a
        // result is recorded by updating the row. Ready may be null, and comparisons in SQL with a
        // null time match nothing, so such rows need their own condition.
        migrationBuilder.CreateTable(
            name: "CardRival",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Opponent = table.Column<string>(nullable: false),
                Wins = table.Column<int>(nullable: false),
                Draws = table.Column<int>(nullable: false),
                Losses = table.Column<int>(nullable: false),
                Tries = table.Column<int>(nullable: false),
                Ready = table.Column<DateTime>(nullable: true)
            },
            constraints: table =>
            {
                // Opponent is text without a foreign key, so the database doesn't check that it
                // names anything. The key allows one row for each player and opponent, created
                // with the first entry and updated after that.
                table.PrimaryKey("PK_CardRival", x => new { x.PlayerId, x.Opponent });
                table.ForeignKey(
                    name: "FK_CardRival_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // A trade between two players, each with the card they offer. Both ids are nullable while
        // both card columns are required, so a trade without a partner still needs some text in
        // PartnerCard. Nothing ties the cards to OwnedCard, so the schema doesn't check that a
        // card is still owned when the trade is carried out.
        migrationBuilder.CreateTable(
            name: "CardTrade",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false),
                OpenerId = table.Column<long>(nullable: true),
                PartnerId = table.Column<long>(nullable: true),
                OpenerCard = table.Column<string>(nullable: false),
                PartnerCard = table.Column<string>(nullable: false),
                Status = table.Column<int>(nullable: false),
                IsArchived = table.Column<bool>(nullable: false),
                Created = table.Column<DateTime>(nullable: false),
                Updated = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CardTrade", x => x.Id);
                // As with matches, deleting a player clears the id and leaves the trade in place.
                // A null here can thus belong to a finished trade as well as an open one, and
                // Status has to be read with it.
                table.ForeignKey(
                    name: "FK_CardTrade_Players_OpenerId",
                    column: x => x.OpenerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
                table.ForeignKey(
                    name: "FK_CardTrade_Players_PartnerId",
                    column: x => x.PartnerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
            });

        // PlayerId is nullable, so a message can exist without a player behind it, and a join to
        // Players must keep such rows on purpose. Here is a second, optional time beside Sent;
        // messages without it hold null.
        migrationBuilder.CreateTable(
            name: "ChatMessages",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: true),
                Room = table.Column<string>(nullable: false),
                Text = table.Column<string>(nullable: false),
                Background = table.Column<string>(nullable: false),
                Sent = table.Column<DateTime>(nullable: false),
                Here = table.Column<DateTime>(nullable: true)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ChatMessages", x => x.Id);
                // Cascades although the column is nullable: deleting a player deletes that
                // player's messages and doesn't turn them into messages without an author. Rows
                // whose PlayerId was null from the start are untouched.
                table.ForeignKey(
                    name: "FK_ChatMessages_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Ties a player to a clan, including while IsApproved is still false. Counting members
        // therefore needs that flag in the condition, or players still waiting are counted too.
        migrationBuilder.CreateTable(
            name: "ClanMembers",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                ClanId = table.Column<long>(nullable: false),
                Rank = table.Column<int>(nullable: false),
                IsApproved = table.Column<bool>(nullable: false),
                Since = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // PlayerId alone is the key, which is what limits a player to one clan. A row that
                // isn't approved takes up that place as well: if player 5 has such a row for clan
                // 2, a row for clan 3 can't be inserted until the first is removed or changed.
                table.PrimaryKey("PK_ClanMembers", x => x.PlayerId);
                // Deleting a clan removes its members' rows and with them the block on joining
                // another clan; the players themselves stay.
                table.ForeignKey(
                    name: "FK_ClanMembers_Clans_ClanId",
                    column: x => x.ClanId,
                    principalTable: "Clans",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_ClanMembers_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Named end times per player. The schema doesn't remove a row when Ends has passed, so a
        // reader has to compare Ends with the current time instead of relying on the row's
        // existence.
        migrationBuilder.CreateTable(
            name: "Clock",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Ends = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // One running time for each name, so starting "x" again for the same player has to
                // update Ends; inserting a second "x" fails.
                table.PrimaryKey("PK_Clock", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_Clock_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // A player's look for a contest. ContestId has no foreign key, so the contests themselves
        // aren't checked by the database, and nothing here is cleared when one ends.
        migrationBuilder.CreateTable(
            name: "ContestEntries",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                ContestId = table.Column<int>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                Look = table.Column<string>(nullable: false),
                Idle = table.Column<int>(nullable: false),
                IsTold = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ContestEntries", x => x.Id);
                table.ForeignKey(
                    name: "FK_ContestEntries_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Of the three ids, PlayerId alone has a foreign key. Removing a look or a contest leaves
        // its votes in place, so a count by LookId can include votes for something that no longer
        // exists.
        migrationBuilder.CreateTable(
            name: "ContestVotes",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Day = table.Column<DateTime>(nullable: false),
                ContestId = table.Column<int>(nullable: false),
                LookId = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                // Allows one vote for each player and Day, whatever the contest. Day is a full
                // date and time, so the limit holds if the writer always stores the same time of
                // day: 10:00 and 11:00 on one date would be two different keys.
                table.PrimaryKey("PK_ContestVotes", x => new { x.PlayerId, x.Day });
                table.ForeignKey(
                    name: "FK_ContestVotes_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Named numbers per player, in a 64-bit Value. A new counter needs no schema change, just
        // a new Name, and a counter that has never been written has no row, so readers must treat
        // a missing row as a case of its own.
        migrationBuilder.CreateTable(
            name: "Counters",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Value = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                // Two requests that both find no row and both insert will collide here, and the
                // second one fails. Code that creates counters on first use has to be ready for
                // that.
                table.PrimaryKey("PK_Counters", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_Counters_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Describes a shared creation without its bulky parts, which are in CreationContents.
        // Likes, VerifiedLikes, Rating, Downloads and Reports are stored totals, so the indexes
        // below can sort by them. Nothing in the schema recomputes them when rows in CreationMarks
        // or Reports come and go; code that changes those has to update the totals in the same
        // transaction to keep them in step.
        migrationBuilder.CreateTable(
            name: "Creations",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Edition = table.Column<string>(nullable: false),
                Number = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                NameKey = table.Column<string>(nullable: false),
                Category = table.Column<string>(nullable: false),
                Text = table.Column<string>(nullable: false),
                State = table.Column<int>(nullable: false),
                Shown = table.Column<int>(nullable: false),
                Weight = table.Column<int>(nullable: false),
                Traits = table.Column<int>(nullable: false),
                Code = table.Column<string>(nullable: true),
                Saved = table.Column<DateTime>(nullable: false),
                Version = table.Column<int>(nullable: false),
                Likes = table.Column<int>(nullable: false),
                VerifiedLikes = table.Column<int>(nullable: false),
                Rating = table.Column<int>(nullable: false),
                Downloads = table.Column<int>(nullable: false),
                Reports = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Creations", x => x.Id);
                // The first link of a longer chain: deleting a player deletes the creations, and
                // their contents, facets and marks, including marks made by other players, go with
                // them.
                table.ForeignKey(
                    name: "FK_Creations_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Keeps the count for the last day used, not a row for each day. A reader has to compare
        // Day with today before trusting Count, since an old row stays until it is written again.
        migrationBuilder.CreateTable(
            name: "DailyUse",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Day = table.Column<int>(nullable: false),
                Count = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                // Day isn't part of the key. If the row says Day 200 and Count 3, the first use on
                // day 201 must set the same row to Day 201 and Count 1; inserting a new row for
                // 201 fails, and raising Count without changing Day would carry yesterday's uses
                // over.
                table.PrimaryKey("PK_DailyUse", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_DailyUse_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Remembers a battle from the moment it was dealt, with its opponent, secret and reward,
        // so these can be read back from the server's own record later.
        migrationBuilder.CreateTable(
            name: "DealtBattle",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Opponent = table.Column<string>(nullable: false),
                Deal = table.Column<string>(nullable: false),
                Dealt = table.Column<DateTime>(nullable: false),
                Secret = table.Column<string>(nullable: false),
                Reward = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // With PlayerId as the whole key, a player has one dealt battle at a time. Dealing
                // another means overwriting or deleting the first, whose Secret and Reward are
                // lost with it.
                table.PrimaryKey("PK_DealtBattle", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_DealtBattle_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Finds a player from a device by the hash of its key; the table has no column for the key
        // itself. A player can have many devices, while a device belongs to one PlayerId at a time
        // and may have a different HomePlayerId.
        migrationBuilder.CreateTable(
            name: "Devices",
            columns: table => new
            {
                KeyHash = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                HomePlayerId = table.Column<long>(nullable: true)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Devices", x => x.KeyHash);
                // Losing the home player just clears the column and keeps the device with its
                // present player. If both columns name the same player, the cascade on PlayerId
                // below removes the whole row anyway.
                table.ForeignKey(
                    name: "FK_Devices_Players_HomePlayerId",
                    column: x => x.HomePlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
                table.ForeignKey(
                    name: "FK_Devices_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Several eggs per player are allowed, and the schema sets no limit on their number or on
        // how many have IsFirst set. Came and Ready are both required, so the time an egg is ready
        // has to be worked out when the row is written.
        migrationBuilder.CreateTable(
            name: "Egg",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Type = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Love = table.Column<int>(nullable: false),
                Heat = table.Column<int>(nullable: false),
                Luck = table.Column<int>(nullable: false),
                Nutrition = table.Column<int>(nullable: false),
                IsFirst = table.Column<bool>(nullable: false),
                Came = table.Column<DateTime>(nullable: false),
                Ready = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Egg", x => x.Id);
                table.ForeignKey(
                    name: "FK_Egg_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Records which players a device used to belong to, next to Devices, which holds the
        // present one. Moving a device to another player touches both tables, so the two writes
        // belong in one transaction.
        migrationBuilder.CreateTable(
            name: "FormerDevice",
            columns: table => new
            {
                KeyHash = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                IsHome = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                // The player is part of the key, unlike in Devices, so one device can be listed
                // for several players. The same device and player can't appear twice: a device
                // that leaves the same player again has to reuse the row.
                table.PrimaryKey("PK_FormerDevice", x => new { x.KeyHash, x.PlayerId });
                table.ForeignKey(
                    name: "FK_FormerDevice_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // LetGo is null while it hasn't been set, and the row stays after it has. Lists of a
        // player's present pets have to filter on that null. Slot isn't unique either, so a pet
        // with LetGo set doesn't block its slot for another one.
        migrationBuilder.CreateTable(
            name: "HatchedPet",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Number = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Size = table.Column<int>(nullable: false),
                Slot = table.Column<int>(nullable: false),
                Hatched = table.Column<DateTime>(nullable: false),
                LetGo = table.Column<DateTime>(nullable: true)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_HatchedPet", x => x.Id);
                table.ForeignKey(
                    name: "FK_HatchedPet_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // A player's saved lands, with the content in the same row, so a list that needs just
        // names should select its columns and leave Content out. The schema doesn't stop two lands
        // from having IsChosen set; choosing one has to clear the other in the same save.
        migrationBuilder.CreateTable(
            name: "Land",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(maxLength: 60, nullable: false),
                Content = table.Column<string>(nullable: false),
                Cubes = table.Column<int>(nullable: false),
                Saved = table.Column<DateTime>(nullable: false),
                IsChosen = table.Column<bool>(nullable: false),
                IsCopy = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Land", x => x.Id);
                table.ForeignKey(
                    name: "FK_Land_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // PlayerId is who receives the letter and FromId who sent it. FromId may be null, so a
        // letter can have no sending player. Kind is free text as far as the database is
        // concerned, so a misspelt kind is stored without an error.
        migrationBuilder.CreateTable(
            name: "Letters",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                FromId = table.Column<long>(nullable: true),
                Kind = table.Column<string>(nullable: false),
                Text = table.Column<string>(nullable: false),
                Sent = table.Column<DateTime>(nullable: false),
                IsSeen = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Letters", x => x.Id);
                // Deleting the sender deletes letters already delivered to others, because this
                // cascades instead of setting FromId to null. A null FromId thus never comes from
                // a deleted player.
                table.ForeignKey(
                    name: "FK_Letters_Players_FromId",
                    column: x => x.FromId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Letters_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // One time per player, kept apart from the eggs themselves. A player without a row has no
        // NextEgg yet, and code that hands out eggs must create the row, then update it.
        migrationBuilder.CreateTable(
            name: "Nest",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                NextEgg = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Nest", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_Nest_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Names a player had before, each with a time in Until. The database doesn't delete a row
        // when that time passes, so a check against old names has to compare Until as well. Read
        // is stored next to Name and has to be worked out by the writer in the same way as the
        // text it will be compared with.
        migrationBuilder.CreateTable(
            name: "OldNames",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Read = table.Column<string>(nullable: false),
                Until = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OldNames", x => x.Id);
                table.ForeignKey(
                    name: "FK_OldNames_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // A stack of equal cards is one row with a Count. IsInDeck, IsForTrade and Used therefore
        // apply to the stack as a whole: the schema can't say that one of three copies is in the
        // deck and another is up for trade.
        migrationBuilder.CreateTable(
            name: "OwnedCard",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Card = table.Column<string>(nullable: false),
                Count = table.Column<int>(nullable: false),
                IsInDeck = table.Column<bool>(nullable: false),
                IsForTrade = table.Column<bool>(nullable: false),
                Used = table.Column<int>(nullable: false),
                Since = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OwnedCard", x => x.Id);
                table.ForeignKey(
                    name: "FK_OwnedCard_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Each piece is its own row with its own values, and there is no Count, so a player can
        // have two pieces of the same Kind that differ in Damage. Place and Cell aren't unique, so
        // the schema accepts two pieces in the same cell; moving code has to check for itself.
        migrationBuilder.CreateTable(
            name: "OwnedGear",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Place = table.Column<int>(nullable: false),
                Cell = table.Column<int>(nullable: false),
                Damage = table.Column<int>(nullable: false),
                Critical = table.Column<int>(nullable: false),
                Chance = table.Column<int>(nullable: false),
                Fire = table.Column<int>(nullable: false),
                Electro = table.Column<int>(nullable: false),
                Light = table.Column<int>(nullable: false),
                Ice = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OwnedGear", x => x.Id);
                table.ForeignKey(
                    name: "FK_OwnedGear_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Actions tied to an ordered pair of players. The row carries nothing beyond its key, so
        // its existence is the whole statement.
        migrationBuilder.CreateTable(
            name: "PartnerActions",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                PartnerId = table.Column<long>(nullable: false),
                Action = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // The three columns allow many actions per pair but each of them once. (5, 9, "a")
                // says nothing about (9, 5, "a"), which needs a row of its own.
                table.PrimaryKey("PK_PartnerActions", x => new { x.PlayerId, x.PartnerId, x.Action });
                table.ForeignKey(
                    name: "FK_PartnerActions_Players_PartnerId",
                    column: x => x.PartnerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_PartnerActions_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // What a player has, as a kind and a key. There is no amount, so this suits things one
        // either has or hasn't; things that are counted go into a table such as Stock.
        migrationBuilder.CreateTable(
            name: "Possessions",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Key = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // Granting the same thing twice fails on this key, so code that grants has to look
                // first or accept the error. Because PlayerId and Kind lead, listing everything of
                // one kind for a player uses the key without another index.
                table.PrimaryKey("PK_Possessions", x => new { x.PlayerId, x.Kind, x.Key });
                table.ForeignKey(
                    name: "FK_Possessions_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // One line of progress per player and edition, updated in place. Score is 64 bits wide,
        // while Quests, Photos and Files are 32-bit counts.
        migrationBuilder.CreateTable(
            name: "Records",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Edition = table.Column<string>(nullable: false),
                Score = table.Column<long>(nullable: false),
                Quests = table.Column<int>(nullable: false),
                Photos = table.Column<int>(nullable: false),
                Files = table.Column<int>(nullable: false),
                Place = table.Column<string>(nullable: false),
                Seen = table.Column<DateTime>(nullable: false),
                System = table.Column<string>(nullable: false),
                Version = table.Column<string>(nullable: false),
                Equipment = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // The same player has separate records in separate editions, so a total across
                // editions has to be summed by the query.
                table.PrimaryKey("PK_Records", x => new { x.PlayerId, x.Edition });
                table.ForeignKey(
                    name: "FK_Records_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Links the player who reports with the player it is about, and keeps what was said. Said
        // is stored with the report, so later changes elsewhere don't alter it.
        migrationBuilder.CreateTable(
            name: "Reports",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                AboutId = table.Column<long>(nullable: false),
                Kind = table.Column<int>(nullable: false),
                Version = table.Column<int>(nullable: false),
                Said = table.Column<string>(nullable: false),
                Sent = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Reports", x => x.Id);
                // Both links cascade, so a report goes when either player is deleted, and its
                // stored picture in ReportedPictures goes with it. Anything that has to outlast a
                // deletion must be copied elsewhere first.
                table.ForeignKey(
                    name: "FK_Reports_Players_AboutId",
                    column: x => x.AboutId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Reports_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Names given to rooms, with the player and the time they were given.
        migrationBuilder.CreateTable(
            name: "RoomNames",
            columns: table => new
            {
                Name = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                Given = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // Name comes first, so this key serves a search by name. It doesn't make a name
                // exclusive: two players can hold the same one, and a player can hold several.
                table.PrimaryKey("PK_RoomNames", x => new { x.Name, x.PlayerId });
                table.ForeignKey(
                    name: "FK_RoomNames_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Amounts of named things per player. The schema has no check against going below zero, so
        // spending code has to make sure there is enough, best in the same statement that
        // subtracts, or two requests at once could both pass the check.
        migrationBuilder.CreateTable(
            name: "Stock",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Amount = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                // One row per name and player, so amounts are added to the existing row. A thing
                // the player never had may have no row at all, which readers should take as a
                // separate case from a stored zero.
                table.PrimaryKey("PK_Stock", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_Stock_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Vouchers aren't stacked: two equal ones are two rows that differ in Id. Using one up
        // means deleting or changing exactly one row by its Id, since a condition on Kind and
        // Level could hit several.
        migrationBuilder.CreateTable(
            name: "Voucher",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Level = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Voucher", x => x.Id);
                table.ForeignKey(
                    name: "FK_Voucher_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // A player's result for a numbered week. Weeks stay side by side, so a new week adds a row
        // and doesn't overwrite the last one.
        migrationBuilder.CreateTable(
            name: "WeekResult",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Week = table.Column<int>(nullable: false),
                Waves = table.Column<int>(nullable: false),
                Hardest = table.Column<int>(nullable: false),
                Last = table.Column<DateTime>(nullable: false),
                IsSettled = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                // One result per player and week, so further play in week 12 updates the row for
                // 12. IsSettled lives in the same row, which lets settling and its mark be saved
                // together and keeps a week from being settled twice.
                table.PrimaryKey("PK_WeekResult", x => new { x.PlayerId, x.Week });
                table.ForeignKey(
                    name: "FK_WeekResult_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // The large texts of a creation, in a table of their own so that searching and sorting
        // Creations doesn't read them. CreationId is the whole key, so there is at most one row
        // per creation; the schema doesn't force that row to exist, and the two should be written
        // in one transaction.
        migrationBuilder.CreateTable(
            name: "CreationContents",
            columns: table => new
            {
                CreationId = table.Column<long>(nullable: false),
                Picture = table.Column<string>(nullable: false),
                MorePictures = table.Column<string>(nullable: false),
                Data = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CreationContents", x => x.CreationId);
                table.ForeignKey(
                    name: "FK_CreationContents_Creations_CreationId",
                    column: x => x.CreationId,
                    principalTable: "Creations",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Searchable words of a creation, one row for each word under a Name. When a creation
        // changes, words that no longer apply must be deleted, or searches keep finding it by
        // them.
        migrationBuilder.CreateTable(
            name: "CreationFacets",
            columns: table => new
            {
                CreationId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Word = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // A name can have several words for the same creation, but each word once. A text
                // with the same word twice has to be reduced to distinct words before it is saved.
                table.PrimaryKey("PK_CreationFacets", x => new { x.CreationId, x.Name, x.Word });
                table.ForeignKey(
                    name: "FK_CreationFacets_Creations_CreationId",
                    column: x => x.CreationId,
                    principalTable: "Creations",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // A player's marks on creations. A row has no value of its own; setting a mark inserts it
        // and taking it back deletes it.
        migrationBuilder.CreateTable(
            name: "CreationMarks",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                CreationId = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                // Each player can put a mark of one kind on a creation once, which is what keeps
                // the same mark from being counted twice. The order suits the question which
                // creations a player has marked in a given way.
                table.PrimaryKey("PK_CreationMarks", x => new { x.PlayerId, x.Kind, x.CreationId });
                table.ForeignKey(
                    name: "FK_CreationMarks_Creations_CreationId",
                    column: x => x.CreationId,
                    principalTable: "Creations",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                // Goes beside the cascade from Creations: a mark disappears with its creation or
                // with the player who made it. In the second case the creation remains, and its
                // stored totals aren't changed by the database.
                table.ForeignKey(
                    name: "FK_CreationMarks_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Keeps a picture for a report, apart from Reports so that listing reports doesn't load
        // it. A report without a picture has no row here.
        migrationBuilder.CreateTable(
            name: "ReportedPictures",
            columns: table => new
            {
                ReportId = table.Column<long>(nullable: false),
                Picture = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ReportedPictures", x => x.ReportId);
                table.ForeignKey(
                    name: "FK_ReportedPictures_Reports_ReportId",
                    column: x => x.ReportId,
                    principalTable: "Reports",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Neither SQLite nor PostgreSQL indexes a foreign key by itself. The primary key starts
        // with PlayerId and so can't help a search by OtherId alone, which is what a player's
        // deletion needs; without this index that would scan the table.
        migrationBuilder.CreateIndex(
            name: "IX_Acquaintances_OtherId",
            table: "Acquaintances",
            column: "OtherId");

        // Serves the second player of the pair for the same reason; the first is covered by the
        // primary key.
        migrationBuilder.CreateIndex(
            name: "IX_Bonds_OtherId",
            table: "Bonds",
            column: "OtherId");

        // Not unique, so two accounts may share a value. Code that wants to prevent that has to
        // check before saving, and this index makes the check quick.
        migrationBuilder.CreateIndex(
            name: "IX_CardAccount_StyledRead",
            table: "CardAccount",
            column: "StyledRead");

        // Finding a player's matches takes this index and the one on SecondId, because the player
        // can be on either side.
        migrationBuilder.CreateIndex(
            name: "IX_CardMatch_FirstId",
            table: "CardMatch",
            column: "FirstId");

        // A match can be found by its Key alone, and a clash between two generated keys shows up
        // as a failed insert and not as two matches under one key.
        migrationBuilder.CreateIndex(
            name: "IX_CardMatch_Key",
            table: "CardMatch",
            column: "Key",
            unique: true);

        migrationBuilder.CreateIndex(
            name: "IX_CardMatch_SecondId",
            table: "CardMatch",
            column: "SecondId");

        // Helps find trades a player opened, and lets a deletion reach the rows whose OpenerId has
        // to become null.
        migrationBuilder.CreateIndex(
            name: "IX_CardTrade_OpenerId",
            table: "CardTrade",
            column: "OpenerId");

        migrationBuilder.CreateIndex(
            name: "IX_CardTrade_PartnerId",
            table: "CardTrade",
            column: "PartnerId");

        // Needed for deleting a player's messages, since the other index on this table starts with
        // the room.
        migrationBuilder.CreateIndex(
            name: "IX_ChatMessages_PlayerId",
            table: "ChatMessages",
            column: "PlayerId");

        // Within one room the entries are in the order of Id, so the newest messages, or those
        // after a known Id, come from one end or one stretch of the index without sorting.
        migrationBuilder.CreateIndex(
            name: "IX_ChatMessages_Room_Id",
            table: "ChatMessages",
            columns: new[] { "Room", "Id" });

        // Lists the members of a clan and finds them when the clan is deleted; the primary key
        // knows just the player.
        migrationBuilder.CreateIndex(
            name: "IX_ClanMembers_ClanId",
            table: "ClanMembers",
            column: "ClanId");

        // Uniqueness rests on NameKey, not on Name. Two names written differently still clash if
        // they give the same key, so the key has to be set again whenever Name changes.
        migrationBuilder.CreateIndex(
            name: "IX_Clans_NameKey",
            table: "Clans",
            column: "NameKey",
            unique: true);

        // Compares the short name as stored, so "ab" and "AB" are different here unless the writer
        // brings them into one form first.
        migrationBuilder.CreateIndex(
            name: "IX_Clans_ShortName",
            table: "Clans",
            column: "ShortName",
            unique: true);

        // One entry per player and contest: a changed look has to update the existing row. With
        // ContestId first, the index also lists the entries of a contest.
        migrationBuilder.CreateIndex(
            name: "IX_ContestEntries_ContestId_PlayerId",
            table: "ContestEntries",
            columns: new[] { "ContestId", "PlayerId" },
            unique: true);

        // PlayerId comes second in the unique index, which doesn't help a search by player alone,
        // so deletions and a player's own list use this one.
        migrationBuilder.CreateIndex(
            name: "IX_ContestEntries_PlayerId",
            table: "ContestEntries",
            column: "PlayerId");

        // Votes for the same look in a contest lie next to each other, so counting them for each
        // look can be done from the index without going through the players.
        migrationBuilder.CreateIndex(
            name: "IX_ContestVotes_ContestId_LookId",
            table: "ContestVotes",
            columns: new[] { "ContestId", "LookId" });

        // The primary key turned round: it goes from a name and word to the creations that have
        // it. CreationId is at the end, so the matching ids can be read from the index itself.
        migrationBuilder.CreateIndex(
            name: "IX_CreationFacets_Name_Word_CreationId",
            table: "CreationFacets",
            columns: new[] { "Name", "Word", "CreationId" });

        // Finds marks by creation, which the primary key can't do because CreationId is its last
        // column. Deleting a creation depends on it for speed.
        migrationBuilder.CreateIndex(
            name: "IX_CreationMarks_CreationId",
            table: "CreationMarks",
            column: "CreationId");

        // Code is nullable, and both databases treat nulls as different from each other in a
        // unique index. Any number of creations can be without a code, while a code that is set
        // belongs to one creation.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Code",
            table: "Creations",
            column: "Code",
            unique: true);

        // The flags in descending go with the columns by position, so adding a column means adding
        // a flag. With the first four columns fixed, the rows of a category come newest Id first
        // and a page can be read without sorting.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Category_Shown_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Category", "Shown", "Id" },
            descending: new[] { false, false, false, false, true });

        // With kind and edition fixed, the entries lie in order of their reports, so the ones with
        // the most can be read from the far end.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Reports",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Reports" });

        // For a list by downloads, highest first. Id settles ties in the same direction, which
        // gives a fixed order, so that two creations with 10 downloads don't change places between
        // pages.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Downloads_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Downloads", "Id" },
            descending: new[] { false, false, false, true, true });

        // The newest first across categories. The index that includes Category can't give this
        // order, because its ids start over within each category.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Id" },
            descending: new[] { false, false, false, true });

        // Alphabetical order goes by NameKey, not by the Name shown. No directions are given, so
        // all columns ascend, and equal keys follow by Id.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_NameKey_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "NameKey", "Id" });

        // Sorts by rating first, then verified likes, then likes, then the newest. A creation with
        // rating 5 and 1 like comes before one with rating 4 and 100. A query has to use the same
        // columns in the same order and directions, or exactly the reverse, to be spared a sort.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Rating", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true, true });

        // The same order without Rating in front. The index above can't stand in for it, because
        // there verified likes are sorted just within one rating.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true });

        // Goes by State where the lists above go by Shown, with the oldest Id first within a
        // state.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "Id" });

        // Groups creations by player within a kind, edition and state. The three totals at the end
        // aren't there to sort by alone: with them in the index, sums for each player can be
        // worked out without reading the table rows.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Makers",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "VerifiedLikes", "Likes", "Downloads" });

        // Has the same four columns as the index that puts the newest first, with Id ascending.
        // Two indexes on one set of columns need different names, so this one has its own, and the
        // model must use the same name.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Oldest",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Id" });

        // Number is counted separately for each player, kind and edition, so player 5 can have
        // number 1 in two editions. Two saves that pick the same free number at once collide here,
        // and the second fails. PlayerId leads, so this also serves the foreign key.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_PlayerId_Kind_Edition_Number",
            table: "Creations",
            columns: new[] { "PlayerId", "Kind", "Edition", "Number" },
            unique: true);

        // Used when a home player is deleted, to find the devices whose column has to be cleared.
        migrationBuilder.CreateIndex(
            name: "IX_Devices_HomePlayerId",
            table: "Devices",
            column: "HomePlayerId");

        // Lists a player's devices; the primary key starts from the hash and can't.
        migrationBuilder.CreateIndex(
            name: "IX_Devices_PlayerId",
            table: "Devices",
            column: "PlayerId");

        migrationBuilder.CreateIndex(
            name: "IX_Egg_PlayerId",
            table: "Egg",
            column: "PlayerId");

        migrationBuilder.CreateIndex(
            name: "IX_FormerDevice_PlayerId",
            table: "FormerDevice",
            column: "PlayerId");

        migrationBuilder.CreateIndex(
            name: "IX_HatchedPet_PlayerId",
            table: "HatchedPet",
            column: "PlayerId");

        // A name is unique for one player, so two players can use the same name for their lands.
        // Saving under a name already in use must update that land, and copying one needs a new
        // name.
        migrationBuilder.CreateIndex(
            name: "IX_Land_PlayerId_Name",
            table: "Land",
            columns: new[] { "PlayerId", "Name" },
            unique: true);

        // Reaches the letters a player sent, for removing them with the sender.
        migrationBuilder.CreateIndex(
            name: "IX_Letters_FromId",
            table: "Letters",
            column: "FromId");

        // A player's letters in order of Id, so the newest page of a mailbox comes from the end of
        // that player's stretch. It also covers the foreign key on PlayerId.
        migrationBuilder.CreateIndex(
            name: "IX_Letters_PlayerId_Id",
            table: "Letters",
            columns: new[] { "PlayerId", "Id" });

        migrationBuilder.CreateIndex(
            name: "IX_OldNames_PlayerId",
            table: "OldNames",
            column: "PlayerId");

        // Not unique, since several players can have had names with the same Read at different
        // times. A check for a name still held back looks here and then at Until.
        migrationBuilder.CreateIndex(
            name: "IX_OldNames_Read",
            table: "OldNames",
            column: "Read");

        // Keeps a card in one stack per player. A card won again raises Count on the existing row,
        // and two wins at once can't leave two rows behind.
        migrationBuilder.CreateIndex(
            name: "IX_OwnedCard_PlayerId_Card",
            table: "OwnedCard",
            columns: new[] { "PlayerId", "Card" },
            unique: true);

        migrationBuilder.CreateIndex(
            name: "IX_OwnedGear_PlayerId",
            table: "OwnedGear",
            column: "PlayerId");

        // The third foreign key direction isn't needed: PlayerId leads the primary key, so just
        // the partner's side wants an index.
        migrationBuilder.CreateIndex(
            name: "IX_PartnerActions_PartnerId",
            table: "PartnerActions",
            column: "PartnerId");

        // The database's last word on whether a name is free. A check beforehand can pass for two
        // players at once, and then the second save fails here, so saving code must handle that
        // error.
        migrationBuilder.CreateIndex(
            name: "IX_Players_NameKey",
            table: "Players",
            column: "NameKey",
            unique: true);

        // Allows duplicates on purpose of a search: it finds players whose names have the same
        // NameRead, while NameKey above decides what may be stored.
        migrationBuilder.CreateIndex(
            name: "IX_Players_NameRead",
            table: "Players",
            column: "NameRead");

        // A ranking within an edition. Both columns ascend, and reading the edition's stretch
        // backwards gives the highest score first. Players with equal scores have no fixed order
        // unless the query adds one.
        migrationBuilder.CreateIndex(
            name: "IX_Records_Edition_Score",
            table: "Records",
            columns: new[] { "Edition", "Score" });

        migrationBuilder.CreateIndex(
            name: "IX_Reports_AboutId",
            table: "Reports",
            column: "AboutId");

        // A player can report the same thing about the same player once per version. After a
        // report on version 3 another one for version 3 fails, while version 4 can be reported
        // anew. The table's rows for PlayerId are reached through this index too.
        migrationBuilder.CreateIndex(
            name: "IX_Reports_PlayerId_AboutId_Kind_Version",
            table: "Reports",
            columns: new[] { "PlayerId", "AboutId", "Kind", "Version" },
            unique: true);

        // The primary key starts with Name, so finding what one player has named needs this.
        migrationBuilder.CreateIndex(
            name: "IX_RoomNames_PlayerId",
            table: "RoomNames",
            column: "PlayerId");

        // Collects the rows of one set, as there is no foreign key that would bring an index with
        // it.
        migrationBuilder.CreateIndex(
            name: "IX_ShowcasePerson_Set",
            table: "ShowcasePerson",
            column: "Set");

        // Lets an objective be looked up and updated by its Key, and stops the same one from being
        // added twice when data is loaded again.
        migrationBuilder.CreateIndex(
            name: "IX_StoryObjective_Key",
            table: "StoryObjective",
            column: "Key",
            unique: true);

        // Fetches a person's outfits in order of position. Person comes first, so a search by
        // Position alone doesn't profit.
        migrationBuilder.CreateIndex(
            name: "IX_StoryOutfit_Person_Position",
            table: "StoryOutfit",
            columns: new[] { "Person", "Position" });

        migrationBuilder.CreateIndex(
            name: "IX_Voucher_PlayerId",
            table: "Voucher",
            column: "PlayerId");

        // Ranks a week's results by Waves, read backwards for the highest. The primary key starts
        // with the player and can't pick out one week. Hardest isn't included, so using it to
        // settle ties takes an extra sort.
        migrationBuilder.CreateIndex(
            name: "IX_WeekResult_Week_Waves",
            table: "WeekResult",
            columns: new[] { "Week", "Waves" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // Undoing this migration deletes the stored data along with the tables. Indexes need no
        // steps of their own, because a table takes its indexes with it. The order is free among
        // tables that nothing refers to; the ones others refer to wait until the end.
        migrationBuilder.DropTable(
            name: "Acquaintances");

        migrationBuilder.DropTable(
            name: "Avatars");

        migrationBuilder.DropTable(
            name: "Backups");

        migrationBuilder.DropTable(
            name: "Bonds");

        migrationBuilder.DropTable(
            name: "CardAccount");

        migrationBuilder.DropTable(
            name: "CardMatch");

        migrationBuilder.DropTable(
            name: "CardRival");

        migrationBuilder.DropTable(
            name: "CardTrade");

        migrationBuilder.DropTable(
            name: "ChatMessages");

        // Has to go before Clans, which its foreign key names; PostgreSQL refuses to drop a table
        // that another one still refers to.
        migrationBuilder.DropTable(
            name: "ClanMembers");

        migrationBuilder.DropTable(
            name: "Clock");

        migrationBuilder.DropTable(
            name: "ContestEntries");

        migrationBuilder.DropTable(
            name: "ContestVotes");

        migrationBuilder.DropTable(
            name: "Counters");

        // This table and the two after it refer to Creations, so they go well ahead of it.
        migrationBuilder.DropTable(
            name: "CreationContents");

        migrationBuilder.DropTable(
            name: "CreationFacets");

        migrationBuilder.DropTable(
            name: "CreationMarks");

        migrationBuilder.DropTable(
            name: "DailyUse");

        migrationBuilder.DropTable(
            name: "DealtBattle");

        migrationBuilder.DropTable(
            name: "Devices");

        migrationBuilder.DropTable(
            name: "Egg");

        migrationBuilder.DropTable(
            name: "FormerDevice");

        migrationBuilder.DropTable(
            name: "HatchedPet");

        migrationBuilder.DropTable(
            name: "Land");

        migrationBuilder.DropTable(
            name: "Letters");

        migrationBuilder.DropTable(
            name: "LinkedOutfit");

        migrationBuilder.DropTable(
            name: "Nest");

        migrationBuilder.DropTable(
            name: "OldNames");

        migrationBuilder.DropTable(
            name: "OutfitPhoto");

        migrationBuilder.DropTable(
            name: "OwnedCard");

        migrationBuilder.DropTable(
            name: "OwnedGear");

        migrationBuilder.DropTable(
            name: "PartnerActions");

        migrationBuilder.DropTable(
            name: "Possessions");

        migrationBuilder.DropTable(
            name: "Records");

        // Depends on Reports, and so is dropped first.
        migrationBuilder.DropTable(
            name: "ReportedPictures");

        migrationBuilder.DropTable(
            name: "RoomNames");

        migrationBuilder.DropTable(
            name: "ShowcasePerson");

        migrationBuilder.DropTable(
            name: "ShowcaseSet");

        migrationBuilder.DropTable(
            name: "Stock");

        migrationBuilder.DropTable(
            name: "StoryObjective");

        migrationBuilder.DropTable(
            name: "StoryOutfit");

        migrationBuilder.DropTable(
            name: "StoryPlace");

        migrationBuilder.DropTable(
            name: "StoryWardrobe");

        migrationBuilder.DropTable(
            name: "Voucher");

        migrationBuilder.DropTable(
            name: "WeekResult");

        // Possible now that ClanMembers is gone. Clans itself refers to nothing, so its place
        // before the last three is free.
        migrationBuilder.DropTable(
            name: "Clans");

        // Its dependents are gone by now, but it still refers to Players and must go before that
        // table.
        migrationBuilder.DropTable(
            name: "Creations");

        // Refers to Players twice, so it too has to be gone before the last step.
        migrationBuilder.DropTable(
            name: "Reports");

        // Comes last because the tables dropped before it include those with foreign keys to it. A
        // new table that refers to Players must be dropped above this line.
        migrationBuilder.DropTable(
            name: "Players");
    }
}
