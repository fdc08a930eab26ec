/*
 * Connects two processes by lines of text. In the measuring process, the constructor starts the
 * program again, Come sends the token of one more player, Move sends movement as hex, and
 * PlayersInRoom counts the lines that come back. In the other process, Play moves all its players
 * in one loop and handles a line whenever one has arrived. The first player creates the room, and
 * later ones join it.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Bench;

/// <summary>Simulated players in a process of their own, so that their work isn't measured.</summary>
internal sealed class OtherPlayers : IDisposable
{
    public const string Room = "Full", Argument = "--others";

    public const int MostPlayersInRoom = 36;

    private readonly Process _process;
    private int _playersInRoom;

    public OtherPlayers(string server)
    {
        _process = Program.StartAgain([Argument, server, LobbyVersion.Now], static start => start.RedirectStandardInput = true);
        // Each line means one more player in the room, so Play may write nothing else to its
        // output. The null at the end of the stream doesn't count. This runs on another thread
        // than the readers of PlayersInRoom, hence the volatile read there.
        _process.OutputDataReceived += (_, line) => _playersInRoom += line.Data is null ? 0 : 1;
        _process.BeginOutputReadLine();
    }

    public int PlayersInRoom => Volatile.Read(ref _playersInRoom);

    /// <summary>Gives all simulated players the same movement, in the bytes that a game sends to a room.</summary>
    public void Move(ReadOnlySpan<byte> movement) => _process.StandardInput.WriteLine("move " + Convert.ToHexString(movement));

    public void Come(string token) => _process.StandardInput.WriteLine(token);

    public void Dispose()
    {
        // Must come before the wait: the end of input is what makes Play leave its loop.
        _process.StandardInput.Close();
        _process.WaitForExit();
        _process.Dispose();
    }

    /// <summary>Runs in the other process: plays all players until the process's input ends.</summary>
    public static void Play(string server, string lobby)
    {
        var players = new List<(RoomsClient Client, RoomObject Avatar)>();
        var looks = RecordTable.Read<SampleLook>(TextTable.Read("sample-looks"));
        byte[] movement = [];
        var clock = Stopwatch.StartNew();
        // Reading in a task keeps the loop free to move and poll the players while no line is
        // there. The next read starts only after the line before it has been handled, so lines
        // keep their order.
        var next = Task.Run(Console.In.ReadLine);
        while (true)
        {
            Walk();
            if (!next.IsCompleted)
            {
                continue;
            }

            if (next.Result is not { } line)
            {
                break;
            }

            if (line.StartsWith("move ", StringComparison.Ordinal))
            {
                movement = Convert.FromHexString(line[5..]);
            }
            else
            {
                // Enter runs before the list grows, so within it players.Count is the number of
                // the new player, starting at 0.
                players.Add(Enter(line));
                Console.WriteLine("there");
            }

            next = Task.Run(Console.In.ReadLine);
        }

        players.ForEach(static p => p.Client.Disconnect());

        void Walk()
        {
            double now = clock.Elapsed.TotalSeconds;
            for (int i = 0; i < players.Count; i++)
            {
                var (client, avatar) = players[i];
                var place = Place(i, now);
                // Looks towards the place where the player will be a tenth of a second later, so
                // that it faces the way it walks.
                client.SetState(avatar, place, Angles.Look(Place(i, now + 0.1d) - place), movement);
                client.Poll();
            }

            Thread.Sleep(15);
        }

        (RoomsClient Client, RoomObject Avatar) Enter(string token)
        {
            var worn = new EquippedKobura();
            looks[players.Count % looks.Count].PutOn(worn);
            var client = new RoomsClient(server, () => Task.FromResult<string?>(token));
            client.Connect(lobby);
            RoomRefusal? answer = null;
            // Walk as the meanwhile action keeps those already in the room moving and polled while
            // a newcomer connects. It also sleeps, so the wait doesn't spin.
            Patience.Until(() => Polled().State == ConnectionState.Connected, Walk);
            if (players.Count == 0)
            {
                client.Create(new RoomSettings(Room, MostPlayersInRoom) { Properties = new Dictionary<string, object?> { [RoomKeys.Map] = 1 } }, a => answer = a);
            }
            else
            {
                client.Join(Room, done: a => answer = a);
            }

            Patience.Until(() => Polled().Room is not null, Walk);
            string look = Records.ToJson(EquippedKoburaTransfer.Of(worn));
            return (client, client.CreateObject(AvatarTemplate.Name, Place(players.Count, clock.Elapsed.TotalSeconds), Quaternion.Identity, [look])!);

            RoomsClient Polled()
            {
                client.Poll();
                // No answer yet and None both let the wait go on. Another refusal throws at once
                // instead of using up the minute.
                return answer is null or RoomRefusal.None ? client : throw new InvalidOperationException(answer.ToString());
            }
        }
    }

    private static Vector3 Place(int number, double time)
    {
        // Players circle with radius 1 around points in rows of six, 2.4 apart and 2.6 between
        // rows. Number 7 has column 1 and row 1, so its centre is x = -3.6, z = 11.6. Adding the
        // number to the angle keeps neighbours out of step.
        var (sin, cos) = Math.SinCos((time * 0.7d) + number);
        return new Vector3((number % 6 * 2.4f) - 6f + (float)sin, 0f, 9f + (number / 6 * 2.6f) + (float)cos);
    }
}
