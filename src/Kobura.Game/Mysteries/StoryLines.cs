/*
 * Turns dialogue lines of the mysteries into conversations for the dialogue system. Read lays the
 * lines and their nested answers out as one flat list of steps, joined by named entries, and Step
 * makes each spoken line together with what happens when it starts. Tell is for lines without a
 * partner: it starts such a conversation with the player on both sides and has heard called at its
 * end.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Mysteries;

internal static class StoryLines
{
    public const string PersonTitlePrefix = "NPC/";

    /// <param name="self">Key of the person to whom the player talks; empty for none.</param>
    /// <param name="from">The origin of the lines' camera views; null for the player.</param>
    public static Conversation Read(string title, IReadOnlyList<QVRJSONDialogue> lines, Action heard, string self = "", (Vector3 At, Quaternion Turn)? from = null)
    {
        var all = new Conversation(title, title) { Completed = heard };
        // Shared by the nested calls of Add, so that entry names stay unique at any depth.
        int questions = 0;
        Add(lines);
        return all;

        // The answer "yes" leads to its own lines, which end the conversation. "No" leads to the next line.
        void Add(IReadOnlyList<QVRJSONDialogue> part)
        {
            // Answers are kept back until the present lines are complete. Lines A, with the answer
            // A1, and B become: A, Yes to "yes 1", No to "no 1", entry "no 1", B, end, entry "yes
            // 1", A1, end.
            var answers = new List<(string Entry, IReadOnlyList<QVRJSONDialogue> Lines)>();
            foreach (var line in part)
            {
                all.Add(Step(line, title, self.Replace('_', ' '), from));
                if (line.jsonDialoguesQVR is { Count: > 0 } answer)
                {
                    string entry = $"yes {++questions}";
                    answers.Add((entry, answer));
                    all.Add(new(StepKind.Choice, title) { Text = "Yes", Target = entry });
                    all.Add(new(StepKind.Choice, title) { Text = "No", Target = $"no {questions}" });
                    all.AddEntry($"no {questions}");
                }
            }

            // Without this step the conversation would run on from the last line into the first
            // answer.
            all.Add(new(StepKind.Go, title) { Target = Conversation.End });
            foreach (var (entry, answer) in answers)
            {
                all.AddEntry(entry);
                Add(answer);
            }
        }
    }

    /// <returns>False if no conversation can begin now.</returns>
    public static bool Tell(IReadOnlyList<QVRJSONDialogue> lines, Action heard, (Vector3 At, Quaternion Turn)? from = null)
    {
        // With nothing to tell or no player, the lines count as heard at once, so whatever waits
        // for them goes on.
        if (lines.Count == 0 || Avatar.Own(GameState.World)?.Object is not { } player)
        {
            heard();
            return true;
        }

        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(AllStaticMemberVariable.Tag.INFORMATION_ITEM);
        return DialogueManager.Instance.StartConversation(Read("Lines", lines, Heard, from: from), player, player);

        void Heard()
        {
            // The lines are logged when the conversation completes, before the caller's own action
            // runs.
            CanvasLoggerManager.Instance.AddLine(string.Join(' ', lines.Select(static l => TranslationManager.Instance.Translate(l.text))));
            heard();
        }
    }

    private static DialogueStep Step(QVRJSONDialogue line, string title, string self, (Vector3 At, Quaternion Turn)? from)
    {
        // The player's key is checked first, then the partner's. Read has replaced underscores in
        // self by spaces, so the line's key is compared in that form, and an empty key never
        // counts as the partner.
        string speaker = line.keyNPC is QVRJSONDialogue.Player ? Speakers.You : line.keyNPC.Length > 0 && line.keyNPC == self ? Speakers.She : line.keyNPC;
        // Only gestures of the speaker that begin at once and that Speakers can play go into the
        // step itself.
        string[] own = [.. line.chars.Where(c => c.npc == line.keyNPC && c.delay <= 0f && Speakers.CanPlay(c.state)).Select(static c => c.state)];
        // What own doesn't cover, such as gestures of other people, is left to
        // playOneTimeAnimationFor when the line starts.
        var others = new QVRJSONAnimationStates { chars = [.. line.chars.Where(c => !(c.npc == line.keyNPC && own.Contains(c.state)))] };
        return new(StepKind.Say, title)
        {
            Speaker = speaker,
            Text = line.text,
            Gestures = own,
            Voice = line.voiceID is QVRJSONDialogue.Silent ? "" : line.voiceID,
            Started = () =>
            {
                AllStaticQVR.playOneTimeAnimationFor(others);
                StoryShot.Show(line.camera, from);
                // After the sound prefix comes the name of the sound: the slice cuts off just the
                // prefix. Other actions are only logged.
                if (line.customAction.StartsWith(QVRJSONDialogue.Sounds, StringComparison.Ordinal))
                {
                    AudioManagerArchive.Instance.Play(line.customAction[QVRJSONDialogue.Sounds.Length..]);
                }
                else if (line.customAction.Length > 0)
                {
                    GameState.World.Log.Info(line.customAction);
                }
            },
        };
    }
}
