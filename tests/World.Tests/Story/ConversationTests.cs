/*
 * Takes conversations from their text form to their end. A ConversationReader turns the text into
 * conversations and collects faults, and a Talk leads through one of them, with conditions and
 * scripts run by DialogueLua. Finish completes the current line and brings up its choices, Choose
 * follows one of them, and Continue goes on where none is open. Lua variables outlive a Talk, so a
 * later one can run differently.
 */
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Story;
using Xunit;

namespace Kobura.GameTests.Story;

public sealed class ConversationTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly List<string> _said = [];

    /// <summary>
    /// The log is hooked up after the fixture is built, so messages from building it are not
    /// collected.
    /// </summary>
    public ConversationTests() => _game.World.Log.Write = _said.Add;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Choices_conditions_and_scripts_lead_through_a_conversation()
    {
        using var lua = new DialogueLua(_game.World.Log);
        var talk = new Talk(Read(lua, """
            = Test
            {Variable.Met} She: Again!
            {not Variable.Met} She (happy, wave): Hello!
            ! Variable.Met = true
            {Variable.Rich} * Buy it -> end
            * Ask -> ask
            * Leave -> end
            @ ask
            You: Why?
            -> ask2
            @ never
            She: Nobody comes here.
            @ ask2
            > It rains.
            """), lua.Scripts);
        Assert.Equal("Hello!", talk.Line!.Text);
        // The script below the line waits until the line is finished: Met is false while she
        // speaks and true after Finish.
        Assert.False(lua.IsTrue("Met"));
        talk.Finish();
        Assert.True(lua.IsTrue("Met"));
        // "Buy it" is left out, because nothing has set Rich.
        Assert.Equal(["Ask", "Leave"], talk.Choices.Select(static c => c.Text));
        // With choices open, Continue does nothing and the line stays.
        talk.Continue();
        Assert.Equal("Hello!", talk.Line!.Text);
        talk.Choose(talk.Choices[0]);
        Assert.Equal("Why?", talk.Line!.Text);
        // The jump to ask2 passes over the entry "never".
        talk.Continue();
        Assert.Equal(("", "It rains."), (talk.Line!.Speaker, talk.Line.Text));
        talk.Continue();
        Assert.True(talk.IsOver);
        // Met is still true in the same Lua state, so the first line is now the other one.
        Assert.Equal("Again!", new Talk(talk.Conversation, lua.Scripts).Line!.Text);
    }

    [Theory]
    [InlineData("She: {Hello", null)]
    [InlineData("{Variable.Met She: Hello", "no end")]
    [InlineData("{Variable.} She: Hello", "")]
    [InlineData("! while", "")]
    [InlineData("* Go -> nowhere", "nowhere")]
    [InlineData("She (hapy): Hello", "hapy")]
    [InlineData("Just text", "speaks")]
    public void A_fault_names_file_and_line_and_the_rest_stays(string line, string? fault)
    {
        using var lua = new DialogueLua(_game.World.Log);
        var reader = new ConversationReader(lua.Scripts, _game.World.Log);
        var conversation = Assert.Single(reader.Read($"= Test\n{line}\nShe: The end", "test.txt"));
        Assert.Equal("The end", conversation.Steps[^1].Text);
        Assert.Equal(fault is null, reader.Faults.Count == 0);
        Assert.All(reader.Faults, f => Assert.True(f.StartsWith("test.txt(2): ", StringComparison.Ordinal) && f.Contains(fault!, StringComparison.Ordinal), f));
    }

    /// <summary>
    /// The loop a, b, a holds no line to stop at, so creating the Talk must already detect it and
    /// be over.
    /// </summary>
    [Fact]
    public void Entries_that_only_point_at_each_other_end_the_conversation()
    {
        using var lua = new DialogueLua(_game.World.Log);
        Assert.True(new Talk(Read(lua, "= Test\n@ a\n-> b\n@ b\n-> a"), lua.Scripts).IsOver);
    }

    [Fact]
    public void A_second_talk_offers_only_questions_with_new_answers()
    {
        using var lua = new DialogueLua(_game.World.Log);
        var conversation = Read(lua, """
            = Test
            She: Hello!
            * Why? -> why
            * May I help? -> help
            * Bye! -> bye
            @ why
            She: Because.
            * Really? -> really
            * I see. -> end
            @ really
            She: Really.
            -> end
            @ help
            {Variable.Helped} She: You have.
            ! Variable.Helped = true
            -> end
            @ bye
            She: Bye!
            """);
        HashSet<DialogueStep> said = [];
        Assert.Equal(["Why?", "May I help?", "Bye!"], Say("Why?", "I see."));
        Assert.Equal(["Why?", "May I help?", "Bye!"], Say("Why?", "Really?"));
        Assert.Equal(["May I help?", "Bye!"], Say("May I help?"));
        Assert.Equal(["May I help?", "Bye!"], Say("Bye!"));

        conversation = Read(lua, "= Test\nShe: Hello!\n* Where? -> where\n* Bye! -> bye\n@ where\nShe: There.\n-> end\n@ bye\nShe: Bye!");
        Assert.Equal(["Where?", "Bye!"], Say("Where?"));
        Assert.Empty(Say());

        // Returns the choices offered before the first answer. It captures the variable, so after
        // the reassignment above it plays the second conversation.
        string[] Say(params string[] answers)
        {
            var talk = new Talk(conversation, lua.Scripts, known: said);
            talk.Finish();
            string[] offered = [.. talk.Choices.Select(static c => c.Text)];
            foreach (string answer in answers)
            {
                Assert.Contains(answer, talk.Choices.Select(static c => c.Text));
                talk.Choose(talk.Choices.First(c => c.Text == answer));
                talk.Finish();
            }

            talk.Continue();
            Assert.True(talk.IsOver);
            return offered;
        }
    }

    [Fact]
    public void Every_girl_has_a_conversation_that_ends_whatever_the_player_says()
    {
        var manager = DialogueManager.Instance;
        Assert.Empty(manager.Faults);
        Assert.All(SchoolPeople.Girls, g => Assert.True(manager.HasConversation("Dialogue/" + g.Key), g.Key));
        // The fixed seed makes a failure repeatable.
        var random = new Random(1);
        for (int round = 0; round < 60; round++)
        {
            foreach (var conversation in manager.Conversations)
            {
                // Integer division: 60 rounds give the values 0 to 14, four rounds each, so that
                // each meets several hours and choices.
                manager.Lua["Talks"] = (double)(round / 4);
                manager.Lua["Hour"] = (double)random.Next(7, 20);
                manager.Lua["Daytime/MORNING"] = random.Next(2) == 0;
                var talk = new Talk(conversation, manager.Lua.Scripts);
                for (int i = 0; !talk.IsOver; i++)
                {
                    // A hundred steps without an end count as a loop.
                    Assert.True(i < 100, $"{conversation.Title} never ends");
                    talk.Finish();
                    if (talk.Choices.Count > 0)
                    {
                        talk.Choose(talk.Choices[random.Next(talk.Choices.Count)]);
                    }
                    else
                    {
                        talk.Continue();
                    }
                }
            }
        }

        // Faults are written as "file.txt(line): ", so this finds those logged while the
        // conversations ran.
        Assert.DoesNotContain(_said, static line => line.Contains(".txt(", StringComparison.Ordinal));
    }

    /// <summary>
    /// The text must hold exactly one conversation, or Single fails.
    /// </summary>
    private Conversation Read(DialogueLua lua, string text) =>
        Assert.Single(new ConversationReader(lua.Scripts, _game.World.Log).Read(text, "test.txt"));
}
