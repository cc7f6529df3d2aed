/*
 * Finds the stored slot for each sent one by its attribute, so the order of the client's list does
 * not matter, and slots that it leaves out keep their character.
 */
namespace Tarnel.Server.Routes;

/// <summary>Stores whom friends may borrow: one character for each attribute, and one of any.</summary>
sealed class SupportPartySets : Route<Request.Party.Support.Sets, Response.Party.Support.Sets>
{
    protected override Response.Party.Support.Sets Answer(Request.Party.Support.Sets request, Call call)
    {
        var slots = call.Player.supportParty.slots!;
        var sent = request.supportParty?.slots ?? [];
        var rules = new PartyRules(call, ErrorCode.SupportPartyIsInvalid);
        var members = rules.Members(sent.Select(slot => slot.characterId), slots.Length);
        // Two sent slots with one attribute would write to the same stored slot, and the later
        // would win.
        if (sent.DistinctBy(slot => slot.attribute).Count() != sent.Length)
            throw new Refused(ErrorCode.SupportPartyIsInvalid, "A place is named twice");
        foreach (var (slot, member) in sent.Zip(members))
        {
            // An empty place has no attribute to compare, and the slot of attribute 0 takes any
            // character.
            if (member != "" && slot.attribute != 0 && call.Strength.AttributeOf(member) != slot.attribute)
                throw new Refused(ErrorCode.SupportPartyIsInvalid, "A character has another attribute");
            rules.Find(slots, s => s.attribute == slot.attribute).characterId = member;
        }
        call.Strength.WriteToParties();
        return new() { updatedSupportParty = call.Player.supportParty };
    }
}
