LIST _player = _Nobody, _Ann, _Bo, _Cy
LIST _scene = _TitleScreen, _Yard, _Cellar
LIST _item = _Key, _Rope, _Oil_Can, _Card
LIST _objective = _FindKey, _OpenDoor
