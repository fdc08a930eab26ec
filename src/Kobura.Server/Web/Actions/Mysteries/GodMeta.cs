/*
 * Builds the editor's two lists of choices from StoryText.Days and StoryKinds.All alone, reading
 * neither the database nor a field of the request.
 */
using System.Globalization;
using Kobura.Protocol.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>The days, and the kinds of elements, that the story's editor offers. Reply: <see cref="QVR_AllJsons.JSONFullMeta"/> as JSON.</summary>
[ReadsOnly]
[Allow(Who.Admin)]
public sealed class GodMeta : WebAction
{
    /// <summary>
    /// The key of a kind goes out as both name and json_key, because UpdateMainObjective looks its
    /// field "objective" up among the same keys. It also refuses a day whose number isn't in
    /// StoryText.Days.
    /// </summary>
    public override Task<string> Run(Ask ask) => Task.FromResult(StoryJson.Write(new QVR_AllJsons.JSONFullMeta
    {
        chapters = new()
        {
            jsonChapters =
            [
                .. StoryText.Days.Select(static d => new QVR_AllJsons.JSONChapter
                {
                    id = d.Number, chapter_name = d.Name, chapter_name_sub = d.Title, day_number = d.Number.ToString(CultureInfo.InvariantCulture),
                    sprite = d.Picture,
                }),
            ],
        },
        objectiveTypes = new()
        {
            jsonObjectiveTypes =
            [
                .. StoryKinds.All.Select(static k => new QVR_AllJsons.JSONObjectiveType { name = k.Key, json_key = k.Key, description = k.Value.Tells }),
            ],
        },
    }));
}
