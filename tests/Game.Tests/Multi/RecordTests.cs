/*
 * Checks the byte form of the battle records with codes 65 to 71. The constructor lets
 * RoomnetCustomType register its serializers with Codes, which merely keeps them by code, so Write
 * and Read run them on memory without any room or connection. One test fixes the bytes of a record
 * exactly, others send records there and back, and others feed in bytes that must be refused or
 * read as no.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Master;

namespace Tarnel.Tests.Multi;

/// <summary>The records of a battle as players send them to each other.</summary>
public sealed class RecordTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the registrations start from an empty table and
    /// no code is added twice.
    /// </summary>
    private readonly Codes _codes = new();

    public RecordTests() => RoomnetCustomType.RegisterCustomType(_codes);

    [Fact]
    public void A_command_has_its_most_significant_bytes_first()
    {
        var move = new StateCommand(UnitState.Move, true, -2, 1, new Vector3(0, -1, 2)) { IsForceChange = true };
        // 26 bytes in all: the state (Move is 2), the flag in two bytes, the whole number (-2 is
        // FFFFFFFE), the float (1 is 3F800000), then x, y and z of the vector.
        Assert.Equal("00000002" + "0001" + "FFFFFFFE" + "3F800000" + "00000000" + "BF800000" + "40000000",
            Convert.ToHexString(_codes.Write(65, move)));

        // IsForceChange was set on the sent record but has no place in the 26 bytes, so it is
        // expected to come back false.
        var read = (StateCommand)_codes.Read(65, _codes.Write(65, move));
        Assert.Equal((UnitState.Move, true, -2, 1f, new Vector3(0, -1, 2), false),
            (read.State, read.BoolValue, read.IntValue, read.FloatValue, read.VectorValue, read.IsForceChange));
    }

    [Fact]
    public void Each_record_arrives_as_it_was_sent()
    {
        var hit = new InstantDamage(40, new Vector3(3, 1, -2), 10600000000002)
        {
            KnockBackDamage = 5, DownDamage = 6, IsHideDamage = true,
        };
        (byte Code, int Size, object Record)[] all =
        [
            (65, 26, new StateCommand(UnitState.Dead, true, 3, 4, Vector3.One)),
            (66, 64, new UnitDurabilityData { Id = 1L << 40, Guard = -1, Poison = 7, Burn = 14 }),
            (67, 94, new SyncDamage(hit, new Vector3(4, 0, 0))),
            (68, 18, new BreakParam { HpMax = 900, Hp = 1, DownTime = 0.5f, IsBreak = true }),
            (69, 28, new SyncAddedEfficacy(EfficacyCategory.Ailment, 77, true, false, true, true, null)),
            (70, 26, new SyncUpdatedEfficacy(
                EfficacyCategory.Common, EfficacyCommonType.RecoveryHp, 9, true, false, true, null)),
            (71, 20, new SyncAttackTrigger(null, 10101001, AttributeType.Fire)),
        ];
        // The records are compared by their bytes: what was read is written again and must give
        // the same. The fixed size catches a field added or dropped, which would otherwise agree
        // with itself on both ways.
        foreach (var (code, size, record) in all)
        {
            var bytes = _codes.Write(code, record);
            Assert.Equal(size, bytes.Length);
            var read = _codes.Read(code, bytes);
            Assert.Equal(record.GetType(), read.GetType());
            Assert.Equal(bytes, _codes.Write(code, read));
        }

        // The hit lands at the same place of the unit, wherever that stands on the other machine.
        var there = (SyncDamage)_codes.Read(67, _codes.Write(67, all[2].Record));
        // The hit at (3, 1, -2) with its root at (4, 0, 0) is (-1, 1, -2) away from it. With the
        // root at (10, 0, 10) it must therefore lie at (9, 1, 8).
        there.RootPosition = new Vector3(10, 0, 10);
        Assert.Equal((40, new Vector3(9, 1, 8)), (there.DamageValue, there.HitPosition));
    }

    /// <summary>
    /// A command takes 26 bytes and an attack trigger 20, so 8 and 21 are wrong lengths. The third
    /// has 255 as its state, and the last holds 7FC00000, a float that is NaN. Only a
    /// FormatException counts as a refusal; another exception, or none, fails the test.
    /// </summary>
    [Theory]
    [InlineData("a short record", 65, "0000000200010000")]
    [InlineData("a long record", 71, "0000000000000000000000000000000000000000FF")]
    [InlineData("an unknown state", 65, "000000FF00000000000000000000000000000000000000000000")]
    [InlineData("no number", 68, "00000000000000007FC00000000000000000")]
    public void What_no_player_would_send_is_refused(string what, byte code, string bytes) => Assert.True(
        Record.Exception(() => _codes.Read(code, Convert.FromHexString(bytes))) is FormatException, what);

    [Fact]
    public void Only_1_is_yes()
    {
        var bytes = _codes.Write(65, new StateCommand(UnitState.Move, true));
        // The flag fills bytes 4 and 5 behind the four of the state, most significant first, so
        // this turns 0001 into 0002. It is read as false and not refused.
        bytes[5] = 2;
        Assert.False(((StateCommand)_codes.Read(65, bytes)).BoolValue);
    }

    /// <summary>A client that only knows how records are written.</summary>
    private sealed class Codes : IRoomClient
    {
        private readonly Dictionary<byte, (RoomSerializer Write, RoomDeserializer Read)> _types = [];

        public RoomClientState State => default;
        public string NickName { get; set; } = "";
        public int ServerTimestamp => 0;

        public byte[] Write(byte code, object record)
        {
            var output = new MemoryStream();
            // Arguments are evaluated from left to right, so the serializer has written before the
            // length is read. The count it returns must be what it really wrote.
            Assert.Equal(_types[code].Write(output, record), output.Length);
            return output.ToArray();
        }

        public object Read(byte code, byte[] bytes) => _types[code].Read(new MemoryStream(bytes), (short)bytes.Length);

        /// <summary>
        /// Add throws on a code already taken, so two records under one code would fail in the
        /// constructor of the tests.
        /// </summary>
        public void RegisterType(Type type, byte code, RoomSerializer serialize, RoomDeserializer deserialize) =>
            _types.Add(code, (serialize, deserialize));

        /// <summary>
        /// Registering needs none of these, so they do nothing.
        /// </summary>
        public void Connect(Struct.RoomnetConfig config) { }
        public void Disconnect() { }
        public void CreateRoom(string name, RoomOptions options) { }
        public void JoinRoom(string name) { }
        public void JoinOrCreateRoom(string name, RoomOptions options) { }
        public void LeaveRoom() { }
    }
}
