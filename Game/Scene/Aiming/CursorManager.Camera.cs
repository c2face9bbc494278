/*
 * Moves the battle camera along z while the player aims. Show calls SetCameraType to choose the
 * mode for the new cursor, OnLateFrame calls UpdateCamera with the pointer's pixel, and
 * ReleaseCamera asks for the shift to be reset. The moves are relative, so m_distance must hold
 * the lean that has been added so far.
 */
namespace Game.Scene;

// The camera looks at the own fleet when that is aimed at; otherwise it leans after the pointer.
public sealed partial class CursorManager
{
    public const float MaxMoveDistance = 6;

    private CursorCamera m_cameraType;
    private Vector3 m_prevMouseScreenPos;
    private float m_distance;

    private static BattleCamera? BattleCamera => CameraManager.Instance.BattleCamera.Alive();

    private void SetCameraType()
    {
        Cell cell = Owner!.Ship!.Cell!;
        bool isOwnSide = m_lockFilter is CursorLockFilter.Ally or CursorLockFilter.AllyExceptCaster or CursorLockFilter.Self;
        m_cameraType = isOwnSide ? CursorCamera.Focused : CursorCamera.Dinamic;
        if (!isOwnSide || TutorialAim.IsTeaching)
            return;

        Vector3 focus = cell.Battlefield!.View.GetPosition(
            cell.Side, m_lockFilter == CursorLockFilter.Self ? cell.Position : BattlePos.Front);
        Vector3 middle = CameraManager.Instance.GetCursorPlanePos(BattlefieldPlane, new Vector3(Screen.width / 2, Screen.height / 2, 0));
        BattleCamera?.AddZMove(focus.z - middle.z);
    }

    private void UpdateCamera(Vector3 pixel)
    {
        if (m_cameraType != CursorCamera.Dinamic || pixel == m_prevMouseScreenPos)
            return;

        m_prevMouseScreenPos = pixel;
        float ahead = Vector3.Dot(m_mousePos - transform.position, m_ownerTransform!.forward);
        if (ahead <= 0 || TutorialAim.IsTeaching)
            return;

        float distance = Math.Min(MaxMoveDistance, ahead);
        // Only the difference is added: at a lean of 4, a pointer 9 ahead is capped at 6 and adds
        // 2.
        BattleCamera?.AddZMove(distance - m_distance);
        m_distance = distance;
    }

    private void ReleaseCamera()
    {
        // Callers run this before DisableAll, which sets Current to None and would make the reset
        // be skipped.
        if (Current != CursorType.None)
            BattleCamera?.ResetZMove();
    }
}
