namespace Kobura.Protocol.Mysteries;

/// <summary>The clothes of people in the story, and the people of a showcase, as the server sends them to administrators.</summary>
public static class QVR_NPC_Jsons
{
    public sealed class JSONQVRNPCs
    {
        public List<JSONQVRNPC> jsonQVRNPCs = [];
    }

    public sealed class JSONQVRNPC
    {
        public int ID, position;
        public string npc_name = "", npc_key = "", description = "";
    }

    public sealed class JSONQVRNPCPreviews
    {
        public List<JSONQVRNPCPreview> jsonQVRNPCPreviews = [];
    }

    /// <summary>An outfit, with its record and its picture in Base64.</summary>
    public sealed class JSONQVRNPCPreview
    {
        public int id, position, pose_id;
        public string npc_id = "", outfit_name = "", base64_content = "", base64_preview = "", base64_preview_face = "";
    }

    public sealed class JSONQVRCustomizationNPCs
    {
        public int totalPartners;
        public List<JSONQVRCustomizationNPC> jsonNPCsCs = [];
    }

    /// <summary>
    /// An administrator's choice of a person's outfit in the story. While the choice is active, the person always wears this outfit.
    /// </summary>
    public sealed class JSONQVRCustomizationNPC
    {
        public int id, qz_kx_customization_outfits_id;
        public string npc_name = "", date = "";
        public bool is_active;
    }

    public sealed class JSONNPCExtras
    {
        public List<JSONNPCExtra> jsonNPCExtras = [];
    }

    public sealed class JSONNPCExtra
    {
        public int id;
        public string name = "";
    }

    public sealed class JSONNPCExtraUsers
    {
        public int totalPartners;
        public List<JSONNPCExtraUser> jsonNPCExtraUsers = [];
    }

    public sealed class JSONNPCExtraUser
    {
        public int id, npc_id, extraId, idle;
        public string showcase_name = "", npc_name = "", npc_key = "", base64_content = "";
        public float pos_x, pos_y, pos_z, rot_x, rot_y, rot_z, scale_x = 1f, scale_y = 1f, scale_z = 1f;
    }
}
