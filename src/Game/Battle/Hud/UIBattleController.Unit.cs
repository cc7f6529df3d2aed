/*
 * Keeps the views of one unit: a fixed set of damage numbers and, for an enemy, its status with
 * the gauge. Bind ties them to a controller and Reset frees them for the next. PlayDamage chooses
 * a Data, lets it Take the number, has the owner's MakeRoom push older ones up, and only then
 * calls Play. The owner's LateUpdate drives Unit.Update, which moves the numbers and the status.
 * Whether a number is in use is read from its view's ActiveSelf, which End switches off.
 */
using static VkoUI.UIBattleConstant.DamageType;

namespace Tarnel.Battle;

public sealed partial class UIBattleController
{
    /// <summary>All that is shown for one unit.</summary>
    private sealed class Unit
    {
        private const float BossScale = 2, Scatter = 0.3f;

        /// <summary>From this height on a boss has a face to be seen, above this share of it.</summary>
        private const float Tall = 2.4f, Chin = 0.58f;

        private readonly UIBattleController _owner;
        private readonly Data[] _damageList;
        private UnitController? _ctrl;
        /// <summary>
        /// While _isFilling is true, UpdateStatus leaves the HP gauge to its running animation.
        /// </summary>
        private bool _isVisible, _isFilling;
        private int _lastValue;

        public Unit(UIBattleController owner, bool isEnemy)
        {
            _owner = owner;
            _damageList = [.. Enumerable.Range(0, LimitDamageUICount).Select(_ => new Data(owner))];
            if (isEnemy) Status = owner._enemyStatusLoader.asset!.Create(owner._gauges).Get<UIBattleEnemyStatus>();
        }

        public UIBattleEnemyStatus? Status { get; }
        public bool HasStatus => Status is not null;
        public bool IsFree => !_ctrl.Exists();
        public bool HasBossGauge => _isVisible && _ctrl is EnemyUnitController { IsBoss: true };

        private float HpRatio => _ctrl!.Parameters.CurrentHpRatio();

        public bool IsMatch(SceneObject source) => _ctrl?.Object == source;

        /// <summary>A body is taken for a line from its feet to its breast, half as thick as that is long.</summary>
        public bool IsBehind(RectTransform area, Camera camera)
        {
            if (!_ctrl.Exists() || !_ctrl.Object.IsActive || !_ctrl.IsAlive) return false;
            var feet = area.FromPicture(camera.WorldToScreen(_ctrl.Position).AsVector2());
            var breast = area.FromPicture(camera.WorldToScreen(_ctrl.GetCenter()).AsVector2());
            var (body, middle) = (breast - feet, area.LocalRect.Center);
            // The share of the way from feet to breast that lies nearest the middle of the area.
            // The floor of 1 keeps the division defined when both fall on one point of the screen.
            var share = Math.Clamp(Vector2.Dot(middle - feet, body) / MathF.Max(1, body.LengthSquared()), 0, 1);
            // For an area 200 wide and a body 100 long the limit is 100 + 25 = 125.
            return Vector2.Distance(middle, feet + body * share) < area.Size.X / 2 + body.Length() / 4;
        }

        /// <summary>
        /// May be called again for a unit that is already bound, so it sets the whole status anew.
        /// Units without a status only take the controller.
        /// </summary>
        public void Bind(UnitController ctrl)
        {
            (_ctrl, _isFilling) = (ctrl, false);
            if (Status is null || ctrl is not EnemyUnitController enemy) return;
            Status.Object.ActiveSelf = true;
            Status.Transform.LocalScale = new Vector3(enemy.IsBoss ? BossScale : 1);
            Status.Set(new() { gauge = { hp = { value = HpRatio } }, weaknessAttribute = WeaknessesOf(enemy) });
            Status.Arrange(isRow: enemy.IsBoss);
            Status.bossName.Text = enemy.IsBoss ? enemy.GetName() : "";
            SkipHpGaugeAnimation();
            VisibleStatus(true);
        }

        public void Reset()
        {
            // Without a controller the unit counts as free, and SetupStatus may hand it to another
            // source of the same kind.
            _ctrl = null;
            foreach (var data in _damageList) data.End();
            Status?.Reset();
            Status?.additionalEffect.Reset();
            Status?.Object.ActiveSelf = _isVisible = false;
        }

        public void VisibleStatus(bool visible)
        {
            // The assignment is meant: HasBossGauge reads _isVisible, and through it the gauges of
            // later bosses find their depth.
            if (_isVisible = visible) Status?.In();
            else Status?.Out();
        }

        public void PlayDamage(UIBattleDamage.Entity entity, Vector3 position)
        {
            // The sum of one hit would only cover that hit's own number with the same digits.
            if (entity.type == TOTAL && entity.value == _lastValue) return;
            // Kept for numbers of all types, so that a following TOTAL of the same value is
            // dropped, even if this one is not shown.
            _lastValue = entity.value;
            if (_ctrl is EnemyUnitController { Prediction.IsActiveSelf: true })
            {
                // Nothing hides what is about to hit.
                if (entity.isAside) return;
                entity.isFaint = true;
            }
            if (entity.type == TOTAL) LeaveSingles(entity.isAside);
            // Comes before the choice below, so that a number ended here can be taken at once if
            // it belongs to this unit.
            _owner.ThinOut();
            var data = _damageList[0];
            foreach (var other in _damageList)
            {
                // With all in use, the one that has been read longest gives way.
                if (data.IsPlaying && (!other.IsPlaying || other.Elapsed > data.Elapsed)) data = other;
            }
            // Each chance lies from 0 up to 1 and becomes an offset between -0.3 and 0.3; 0.75
            // gives 0.15.
            var chance = new Vector2(World.Current.Chance.NextSingle(), World.Current.Chance.NextSingle());
            position += new Vector3((chance * 2 - Vector2.One) * Scatter, 0)
                + (BattleManager.Instance?.BattleSettings.PlayDamagePositionOffset() ?? default);
            var ceiling = Ceiling();
            position.Y = MathF.Min(position.Y, ceiling);
            data.Take(entity, position, ceiling);
            // The new number has been taken but is not active yet, so MakeRoom can't find it in
            // its own way. Calling Play first would make it push itself.
            _owner.MakeRoom(position, data.Height, rows: 0);
            data.Play();
        }

        /// <summary>Up to where numbers may stand: a tall boss tells by its head what it is about to do.</summary>
        private float Ceiling()
        {
            if (_ctrl is not EnemyUnitController { IsBoss: true }) return float.PositiveInfinity;
            var (feet, top) = (_ctrl.Position.Y, _ctrl.GetModelTopPos().Y);
            // With feet at 0 and the top at 4, the limit is 2.32 - 0.225 = 2.095. The half height
            // is taken off because positions mean the middle of a number.
            return top - feet < Tall ? float.PositiveInfinity : float.Lerp(feet, top, Chin) - NumberHeight / 2;
        }

        /// <summary>
        /// Both references run on from unit to unit, so that ThinOut gets one count and one least
        /// number for the whole screen.
        /// </summary>
        public void CountNumbers(ref int shown, ref Data? least)
        {
            foreach (var data in _damageList)
            {
                if (!data.IsPlaying) continue;
                shown++;
                if (least is null || data.IsLessThan(least)) least = data;
            }
        }

        public Data? FindNumberAt(Vector3 position, float height)
        {
            foreach (var data in _damageList)
            {
                // With a height of 0.45, a number exactly 0.45 further up is clear, as Covers asks
                // for less than 0.44. That hundredth absorbs rounding, and MakeRoom's loop relies
                // on it to end once a number has been raised.
                if (data.Covers(position, height)) return data;
            }
            return null;
        }

        public void StopDamage()
        {
            foreach (var data in _damageList.Where(data => data.IsPlaying)) data.View.Out();
        }

        /// <summary>Their sum says it all.</summary>
        private void LeaveSingles(bool isAside)
        {
            foreach (var data in _damageList)
            {
                if (data.IsPlaying && data.IsSingle(isAside)) data.Leave();
            }
        }

        public void PlayHpGaugeAnimation()
        {
            if (Status is null || !_ctrl!.IsBoss) return;
            // Set before the animation starts, and cleared only when it completes or the unit is
            // bound anew; until then changes of HP don't reach the gauge.
            VisibleStatus(_isFilling = true);
            Status.gauge.entity.inAnimOption = new() { to = HpRatio, onCompletedAnimation = () => _isFilling = false };
            Status.gauge.InAnimation();
        }

        public void SkipHpGaugeAnimation()
        {
            Status?.gauge.entity.inAnimOption.to = HpRatio;
            Status?.gauge.SkipAnimation();
        }

        public void Update(float delta, Camera camera)
        {
            // Comes before the checks of status and controller, so numbers run out their time even
            // when their unit is gone.
            foreach (var data in _damageList) data.Update(delta, camera);
            if (Status is not { IsRunning: true }) return;
            if (!_ctrl.Exists()) Status.Object.ActiveSelf = false;
            else if (_ctrl.Object.IsActive) UpdateStatus(Status, _ctrl, camera);
            else if (_isVisible) VisibleStatus(false);
        }

        private void UpdateStatus(UIBattleEnemyStatus status, UnitController ctrl, Camera camera)
        {
            var entity = status.entity;
            // Height 0 keeps the gauge on the ground when the unit leaves it. A boss's gauge hangs
            // at the top of the screen instead, and moves up when one before it goes.
            if (!ctrl.IsBoss) _owner.Place(status, ctrl.Position with { Y = 0 }, camera);
            else status.Object.Rect.AnchoredPosition = new(0, _owner.Object.Rect.Size.Y / 2 - _owner.DepthOfGauge(this));
            if (!_isFilling && entity.gauge.hp.value != HpRatio)
            {
                entity.gauge.hp.value = HpRatio;
                status.gauge.Set(entity.gauge);
            }
            if (entity.additionalEffect.SetAdditionalEffects(ctrl))
                status.additionalEffect.Set(entity.additionalEffect);
        }

        /// <summary>
        /// A damage rate above 0 counts as a weakness; attribute types beyond Wood are left out.
        /// </summary>
        private static XIUIBattleWeaknessAttribute.Entity WeaknessesOf(EnemyUnitController enemy) => new()
        {
            attributeTypes =
            [
                .. Enum.GetValues<AttributeType>()
                    .Where(type => type <= AttributeType.Wood && enemy.GetAttributeTypeDamageRate(type) > 0)
                    .Select(GameUIUtils.ConvertToElementType),
            ],
            weaponTypes =
            [
                .. Enum.GetValues<WeaponType>().Where(type => enemy.GetWeaponTypeDamageRate(type) > 0)
                    .Select(GameUIUtils.ConvertToWeaponType),
            ],
            isMagicAttack = enemy.GetAttackCategoryDamageRate(AttackCategory.Magic) > 0,
        };
    }

    /// <summary>One number, which follows a point of the world for a second and then goes.</summary>
    private sealed class Data
    {
        private const float RiseSeconds = 0.06f;

        private readonly UIBattleController _owner;
        private readonly Action _end;
        /// <summary>
        /// Where the number is to stand; _height is where it is drawn, and follows in Update.
        /// </summary>
        private Vector3 _position;
        private UIBattleDamage.Entity _entity = new();
        private float _height, _seconds;
        private bool _isLeaving;

        public Data(UIBattleController owner)
        {
            (_owner, _end) = (owner, End);
            View = owner._damageLoader.asset!.Create(owner._numbers).Get<UIBattleDamage>()!;
            End();
        }

        public UIBattleDamage View { get; }
        public bool IsPlaying => View.Object.ActiveSelf;
        public float Elapsed { get; private set; }
        public Vector3 Position => _position;
        public float Height { get; private set; }

        /// <summary>How far up it may make way.</summary>
        public float Ceiling { get; private set; }

        /// <summary>Gives up the number that it shows for another, which isn't seen before it plays.</summary>
        public void Take(UIBattleDamage.Entity entity, Vector3 position, float ceiling)
        {
            // Hides the old number at once, without its out-animation, and so makes IsPlaying
            // false until Play.
            End();
            Ceiling = ceiling;
            (_entity, _position, _height, _isLeaving) = (entity, position, position.Y, false);
            (Elapsed, entity.onCompletedOutAnimation) = (0, _end);
            (Height, _seconds) = entity switch
            {
                { isAside: true } => (AsideHeight, 0.3f),
                { type: TOTAL } => (LabelledHeight, 0.7f),
                { type: CRITICAL or WEAK or RESIST } => (LabelledHeight, 0.6f),
                _ => (NumberHeight, 0.5f),
            };
        }

        public void Play()
        {
            View.Object.ActiveSelf = true;
            // The last sibling is drawn over the others, so the newest number lies in front.
            View.Object.SiblingIndex = _owner._numbers.Children.Count - 1;
            View.Initialize(_entity);
        }

        public void Update(float delta, Camera camera)
        {
            if (!IsPlaying) return;
            // At 60 frames a second each frame closes about 0.28 of the gap; a frame of 0.06
            // seconds or more closes all of it, never overshooting.
            _height += (_position.Y - _height) * Math.Min(1, delta / RiseSeconds);
            _owner.PlaceNumber(View, _position with { Y = _height }, camera);
            if ((Elapsed += delta) >= _seconds) Leave();
        }

        /// <summary>Whether another at that point would lie over it.</summary>
        public bool Covers(Vector3 point, float height) => IsPlaying && !_isLeaving
            && MathF.Abs(point.X - _position.X) < NumberWidth
            && _position.Y - point.Y is var above && above < height - 0.01f && above > 0.01f - Height;

        /// <summary>
        /// Recoveries and damage taken are not among these, so a TOTAL leaves them standing.
        /// </summary>
        public bool IsSingle(bool isAside) => _entity.type is DEFAULT or CRITICAL or WEAK or RESIST or DRAIN
            && _entity.isAside == isAside;

        /// <summary>
        /// An aside number is less than one that isn't, whatever their age; among equals the older
        /// is less.
        /// </summary>
        public bool IsLessThan(Data other) => _entity.isAside == other._entity.isAside
            ? Elapsed > other.Elapsed
            : _entity.isAside;

        /// <summary>
        /// Moves only the target. MakeRoom also uses it to put a number out of reach while it
        /// clears the place above, before any Update could draw it there.
        /// </summary>
        public void RiseTo(float height) => _position.Y = height;

        public void Leave()
        {
            // From here on Covers ignores the number though its view is still active; otherwise
            // MakeRoom would find the same one again without end.
            _isLeaving = true;
            View.Out();
        }

        public void End() => View.Object.ActiveSelf = false;
    }
}
